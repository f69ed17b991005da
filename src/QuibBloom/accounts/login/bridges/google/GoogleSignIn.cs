namespace QorvPlatform.GoogleSignInClient;

/// <summary>Drives the sign-in plugin, which reports back by sending one of three messages to the object of this name.</summary>
public sealed class GoogleSignIn : Utility.SingletonComponent<GoogleSignIn>
{
    const string Cancelled = "User Cancel";

    Interface? _interface;

    public bool IsConnecting { get; set; }

    /// <summary>Of the last sign-in; null when it succeeded.</summary>
    public string? Error { get; set; }

    public bool IsSignIn => string.IsNullOrEmpty(Error);

    public bool IsCurrentPlatformSupported => true;

    public string? Email => Plugin.Email;

    public string? Id => Plugin.Id;

    public string? IdToken => Plugin.IdToken;

    public string? ServerAuthCode => Plugin.ServerAuthCode;

    public string? DisplayName => Plugin.DisplayName;

    // A client that replaces an older one is not initialised again, and makes its own when it needs it.
    Interface Plugin => _interface ?? Attach();

    public void SignIn(Action<Result>? callback)
    {
        Debugger.Verbose("GoogleSignIn::SignIn");
        StartRoutine(CoSignIn(callback));
    }

    public void SignOut()
    {
        Debugger.Verbose("GoogleSignIn::SignOut");
        Plugin.SignOut();
    }

    public void SetDebugMode(bool isEnable)
    {
        Debugger.Verbose("GoogleSignIn::SetDebugMode");
        Plugin.SetDebugMode(isEnable);
    }

    public void OnSignInSuccessed() => End(nameof(OnSignInSuccessed), null);

    public void OnSignInFailed(string message) => End(nameof(OnSignInFailed), message);

    public void OnSignInUserCancel() => End(nameof(OnSignInUserCancel), Cancelled);

    public Result GetResult()
    {
        Debugger.Verbose("GoogleSignIn::GetResult");
        var (state, line) = Error switch
        {
            null => (Result.STATE.SUCCEED, "Success"),
            Cancelled => (Result.STATE.CANCEL, "CANCEL"),
            _ => (Result.STATE.FAILED, $"FAILED : {Error}"),
        };
        Debugger.Verbose($"GoogleSignIn::GetResult::{line}");
        return new Result(state, Error ?? "");
    }

    protected override void OnInitialize()
    {
        Debugger.Verbose("GoogleSignIn::OnInitialize");
        base.OnInitialize();
        Attach();
    }

    Interface Attach() => _interface = Object.AddComponent<Interface>(
        AndroidHost.Current != null ? new GoogleSignInAndroid() : new GoogleSignInTest());

    IEnumerator CoSignIn(Action<Result>? callback)
    {
        Debugger.Verbose("GoogleSignIn::CoSignIn");

        // First, because the plugin may report before its call returns.
        IsConnecting = true;
        try
        {
            Plugin.SignIn();
        }
        catch (Exception error)
        {
            OnSignInFailed(error.Message);
        }

        yield return Wait.Until(() => !IsConnecting);
        callback?.Invoke(GetResult());
    }

    void End(string report, string? error)
    {
        Debugger.Verbose($"GoogleSignIn::{report}");
        Error = error;
        IsConnecting = false;
    }

    public sealed record Result(Result.STATE state, string message)
    {
        public enum STATE
        {
            SUCCEED,
            CANCEL,
            FAILED,
        }
    }

    /// <summary>The plugin. After <see cref="SignIn"/> it must send exactly one of the three messages.</summary>
    public abstract class Interface : Component
    {
        public abstract string? Email { get; }

        public abstract string? Id { get; }

        public abstract string? IdToken { get; }

        public abstract string? ServerAuthCode { get; }

        public abstract string? DisplayName { get; }

        public abstract void SignIn();

        public abstract void SignOut();

        public abstract void SetDebugMode(bool isEnable);
    }
}
