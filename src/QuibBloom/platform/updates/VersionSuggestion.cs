using System.Text.Json.Serialization;

namespace QorvModule.StoreUpdateBase;

public enum UpdatePriority
{
    NearlyNoNeed,
    Minor,
    Flexible,
    Recommended,
    StronglyRecommended,
    MustImmediately,
}

/// <summary>A version that the update server would like players to have.</summary>
public sealed class VersionSuggestion
{
    // One above the last name: whatever a newer server invents outranks all that this build knows.
    const int HighestPriority = 6;

    public string? version;
    public int versionCode;
    public int priority;
    public string? message;

    [JsonIgnore]
    public QorvVersion TargetVersion => new(version, versionCode);

    [JsonIgnore]
    public UpdatePriority UpdatePriority => (UpdatePriority)Math.Clamp(priority, 0, HighestPriority);

    public override string ToString() =>
        FormattableString.Invariant($"({version}, {versionCode}, {(UpdatePriority)priority}, {message})");
}
