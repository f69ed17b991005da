using System.Security.Cryptography;

namespace StandIn;

/// <summary>Ids, passwords and keys that nobody can guess.</summary>
public static class Tokens
{
    public static string New(int length = 24) => RandomNumberGenerator.GetHexString(length, lowercase: true);
}
