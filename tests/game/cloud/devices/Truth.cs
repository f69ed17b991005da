namespace Tests.SharedAccount;

/// <summary>Something was lost, paid twice or asked in vain.</summary>
sealed class Untrue(string what) : Exception(what);

static class Truth
{
    public static void Demand(bool isTrue, string otherwise)
    {
        if (!isTrue)
        {
            throw new Untrue(otherwise);
        }
    }
}
