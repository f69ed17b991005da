namespace Tests;

/// <summary>Brings to life the buttons that stay hidden without their service. The picture tool uses this too.</summary>
static class HiddenButtons
{
    public static void Show()
    {
        AccountDeletionHelper.IsAvailable = true;
        Help.IsAvailable = true;
        SocialLogin.IsAvailable = true;
    }
}
