/*
 * Turns the threshold of one milestone into a single milestone of its own. Start subscribes to the
 * related event's changes, and a change that reaches the boundary in time sets this event's value
 * to 1. The related event must be registered with ActionEventManager under RelatedEventKey before
 * Start runs, or nothing is subscribed.
 */
namespace QorvPlatform.AnalyticsBase;

/// <summary>Reports, once, that another milestone has reached a boundary within a day of the install.</summary>
public abstract class ActionEventCV30Base : ActionEventBase
{
    public abstract string RelatedEventKey { get; }

    public override ActionEventType Type => ActionEventType.INST;
    public override CallResponsibility Responsibility => CallResponsibility.PLATFORM;
    public override bool UseSendWithOnChangeValue => false;
    public override bool UseInterpolation => false;
    public override bool UseFitToAllowedPostfix => false;
    public override bool UsePostfix => false;
    public override IReadOnlyList<int> AllowedPostfixes => [];

    /// <summary>From the remote configuration, or else the other milestone's first threshold.</summary>
    public int BoundaryForSend
    {
        get
        {
            if (Config == null)
            {
                Debugger.Verbose("ActionEventCV30Base::BoundaryForSend _ config is null");
            }

            // The fallbacks apply only while Config is null: cv30BoundaryValue is a plain int, so
            // a configured 0 is used as it is.
            return Config?.cv30BoundaryValue ?? relatedEvent?.FirstPostfixValue ?? 0;
        }
    }

    ActionEventBase? relatedEvent => field ??= ActionEventManager.GetActionEvent(RelatedEventKey);

    public override void Start()
    {
        if (!IsTimeout)
        {
            SetRelatedEvent();
        }
    }

    void SetRelatedEvent() => relatedEvent?.OnChangeValue += OnChangeRelatedEvent;

    void OnChangeRelatedEvent(string key, int value)
    {
        // Both are read at each change and not at Start: the time limit may pass during a run, and
        // a configuration may arrive after the subscription.
        if (!IsTimeout && value >= BoundaryForSend)
        {
            SetValue(1);
        }
    }
}
