/*
 * Sorts the ways a login can end into two successes and three failures, with IsSuccess as the test
 * between them.
 */
namespace QorvPlatform.Aurik;

/// <summary>How a login ended.</summary>
public enum LoginResult
{
    Success,
    SuccessWithResolveDuplicateLogin,
    NotSupportedSocial,
    NativeLoginFail,
    QorvLoginFail,
}

public static class LoginResultExtensions
{
    public static bool IsSuccess(this LoginResult result) =>
        result is LoginResult.Success or LoginResult.SuccessWithResolveDuplicateLogin;
}
