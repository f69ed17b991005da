namespace QuibBloom;

/// <summary>Not available yet: the way to a social network's own login.</summary>
public abstract class LoginBridge
{
    public enum TYPE
    {
        NONE,
        FACEBOOK,
        APPLE,
        GOOGLE,
    }
}
