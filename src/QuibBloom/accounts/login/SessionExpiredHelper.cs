namespace QuibBloom;

/// <summary>Not available yet: the dialog that ends the game when the account is used on another device.</summary>
public static class SessionExpiredHelper
{
    public static Task Show() => Task.CompletedTask;
}
