namespace Tests;

/// <summary>A social network that does as the test says.</summary>
sealed class ScriptedBridge : LoginBridge
{
    public bool Ready { get; set; } = true;

    /// <summary>Null cancels the login.</summary>
    public string? Id { get; set; } = "ann";

    public override string BridgeName { get; set; } = "APPLE";

    public override bool IsReady => Ready;

    public override bool IsCurrentPlatformSupported => true;

    public override TYPE Type => TYPE.APPLE;

    public override string? UniqueId => Id;

    public override void Login(Action<bool>? callback) => callback?.Invoke(Id != null);

    public override void Logout()
    {
    }

    public override void Reset()
    {
    }
}
