namespace QorvPlatform.Diagnostics;

/// <summary>The outcome of a platform operation.</summary>
public readonly record struct ErrorReason(bool isOk, string reason)
{
    public static readonly ErrorReason Ok = new(true, "");
}
