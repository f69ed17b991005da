namespace Tests;

/// <summary>Brings to life the buttons that stay hidden without their service. The picture tool uses this too.</summary>
static class LaterServices
{
    public static void Announce()
    {
        AccountDeletionHelper.IsAvailable = true;
        Help.IsAvailable = true;
        SocialLogin.IsAvailable = true;
    }
}
