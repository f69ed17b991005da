namespace QorvPlatform.AnalyticsBase;

/// <summary>The boundary of one first-day milestone, in place of its default.</summary>
public sealed class ActionEventConfig
{
    public string? key;
    public int cv30BoundaryValue;
}

/// <summary>A source of milestone settings that can change without a new build.</summary>
public abstract class ActionEventConfigHelper
{
    /// <summary>Raised on the main thread, at most once a run.</summary>
    public abstract event Action<ActionEventConfigHelper>? OnFetchComplete;

    public abstract ActionEventConfig[] Configs { get; }

    public abstract void Init();
}
