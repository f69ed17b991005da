namespace QuibBloom;

/// <summary>How a login ended.</summary>
public enum LoginResult
{
    Success,
    SuccessWithResolveDuplicateLogin,
    NotSupportedSocial,
    NativeLoginFail,
    QorvLoginFail,
}
