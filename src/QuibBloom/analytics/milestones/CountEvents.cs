using static QorvPlatform.AnalyticsBase.Constants;

namespace QorvPlatform.AnalyticsBase;

/// <summary>The usual milestone: it counts for the life of the install, and reports every change and every threshold.</summary>
public abstract class LifetimeEventBase(string key, IEnumerable<int> thresholds) : ActionEventBase
{
    public override string Key => key;
    public override IReadOnlyList<int> AllowedPostfixes { get; } = [.. thresholds];
    public override ActionEventType Type => ActionEventType.LT;
    public override CallResponsibility Responsibility => CallResponsibility.PLATFORM;
    public override bool UseSendWithOnChangeValue => true;
    public override bool UseInterpolation => true;
    public override bool UseFitToAllowedPostfix => false;
    public override bool UsePostfix => true;

    protected static IEnumerable<int> TenStepsOf(int size) => Enumerable.Range(1, 10).Select(step => step * size);
}

public sealed class ClearLevelEvent() : LifetimeEventBase(AEO_Events.CLEAR_LEVEL, TenStepsOf(10))
{
    public override CallResponsibility Responsibility => CallResponsibility.STUDIO;
    public override string Description => "- AEO_Events.CLEAR_LEVEL: Level clear 횟수";
}

/// <summary>Continues after a video; those bought with coins do not count.</summary>
public sealed class ContinueEvent() : LifetimeEventBase(AEO_Events.CONTINUE, TenStepsOf(1))
{
    public override CallResponsibility Responsibility => CallResponsibility.STUDIO;
    public override string Description => "- AEO_Events.CONTINUE : total continue 횟수";
}

public sealed class InterstitialEvent() : LifetimeEventBase(AEO_Events.INTERSTITIAL, TenStepsOf(1));

public sealed class VideoEvent() : LifetimeEventBase(AEO_Events.VIDEO, TenStepsOf(1));

/// <summary>The most sessions of any one day.</summary>
public sealed class SessionEvent() : LifetimeEventBase(AEO_Events.SESSION, TenStepsOf(1));
