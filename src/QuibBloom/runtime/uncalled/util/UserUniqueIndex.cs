using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace QorvModule.Utility;

/// <summary>A number that stays the same for one installation, for spreading players over buckets.</summary>
public static class UserUniqueIndex
{
    public static byte[] HashedVid => field ??= MD5.HashData(Encoding.ASCII.GetBytes(Profile.VID));

    /// <summary>From 0 up to, not including, the size of <paramref name="max"/>; 0 means no bound.</summary>
    public static int GetUniqueIndex(int max)
    {
        var number = BinaryPrimitives.ReadInt32LittleEndian(HashedVid);
        var magnitude = number == int.MinValue ? 0 : Math.Abs(number);
        return max == 0 ? magnitude : magnitude % max;
    }
}
