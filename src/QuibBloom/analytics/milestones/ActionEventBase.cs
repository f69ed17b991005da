/*
 * Stores a rising number per key and turns its rises into analytics events. SetValue is the way
 * in: it saves a higher value, tells listeners, may send the bare key with the value, and then
 * lets CheckAndSend choose the milestones due. Subclasses supply the key, the thresholds and the
 * flags that steer this choice. The value and the last reported threshold are kept in Preferences,
 * so progress carries over between runs.
 */
namespace QorvPlatform.AnalyticsBase;

/// <summary>A milestone: a saved number that only rises, and reports each threshold it passes, as in "AEO_LEVEL_30".</summary>
public abstract class ActionEventBase
{
    static readonly TimeSpan timeLimitForD7 = TimeSpan.FromDays(7);
    static readonly TimeSpan timeLimitForD10 = TimeSpan.FromDays(10);
    static readonly TimeSpan timeLimitForDefault = TimeSpan.FromDays(1);

    public event Action<string, int>? OnChangeValue;
    public event Action<string, int>? OnResetValue;
    public event Action<string, int>? OnSendEvent;

    public abstract ActionEventType Type { get; }
    public abstract CallResponsibility Responsibility { get; }
    public abstract string Key { get; }

    /// <summary>Every new value is an event too, under the bare key.</summary>
    public abstract bool UseSendWithOnChangeValue { get; }

    /// <summary>A jump over several thresholds reports them all.</summary>
    public abstract bool UseInterpolation { get; }

    /// <summary>Without interpolation, a jump reports its highest threshold. With neither, only an exact hit counts.</summary>
    public abstract bool UseFitToAllowedPostfix { get; }

    public abstract bool UsePostfix { get; }

    /// <summary>The thresholds, ascending.</summary>
    public abstract IReadOnlyList<int> AllowedPostfixes { get; }

    public virtual string? Description => null;
    public virtual ActionEventConfig? Config { get; set; }
    public virtual int FirstPostfixValue => AllowedPostfixes.FirstOrDefault();
    public virtual TimeSpan TimeLimit => timeLimitForDefault;
    public virtual ANALYTICS_TYPE AnalyticsType => ANALYTICS_TYPE.VARROW | ANALYTICS_TYPE.FIREBASE | ANALYTICS_TYPE.APPSFLYER;
    public virtual ANALYTICS_TYPE AnalyticsTypeWithOnChange => ANALYTICS_TYPE.VARROW | ANALYTICS_TYPE.FIREBASE;

    public int Value => Math.Max(0, Preferences.GetInt(ValueKey));

    /// <summary>The place of the last threshold reported, or -1.</summary>
    public int SentIndex
    {
        get => Preferences.GetInt($"{Key}_SentIndex", -1);
        set => PreferenceUtil.SetAndSave($"{Key}_SentIndex", value);
    }

    /// <summary>The last threshold reported.</summary>
    public int SendValue
    {
        get => Preferences.GetInt($"{Key}_SendValue");
        set => PreferenceUtil.SetAndSave($"{Key}_SendValue", value);
    }

    public string CurrentEventName => UsePostfix ? $"{Key}_{SendValue}" : Key;

    /// <summary>
    /// INST counts from the exact install time against TimeLimit, while D7 and D10 count from
    /// midnight of the install day: for an install at 22:00, D7 ends after 6 days and 2 hours.
    /// Other types do not time out.
    /// </summary>
    public bool IsTimeout => Type switch
    {
        ActionEventType.INST => SinceInstallTime() >= TimeLimit,
        ActionEventType.D7 => SinceInstallDate() >= timeLimitForD7,
        ActionEventType.D10 => SinceInstallDate() >= timeLimitForD10,
        _ => false,
    };

    /// <summary>
    /// An INST milestone without postfix is reported at the value 1; a first jump to 3 sends
    /// nothing.
    /// </summary>
    protected virtual bool IsSendable => !IsTimeout && !(Type == ActionEventType.INST && !UsePostfix && Value > 1);

    /// <summary>
    /// Built from Key on first use and then kept, so Key must not change during the instance's
    /// life.
    /// </summary>
    string ValueKey => field ??= $"{Key}_Value";

    public virtual void Start()
    {
    }

    /// <summary>
    /// Leaves SentIndex and SendValue alone, so with interpolation or fitting, thresholds already
    /// reported are not reported again on the next climb.
    /// </summary>
    public virtual void Reset()
    {
        Preferences.SetInt(ValueKey, 0);
        OnResetValue?.Invoke(Key, 0);
    }

    /// <summary>A value that is not above the stored one changes nothing.</summary>
    public void SetValue(int value)
    {
        if (value <= Value)
        {
            return;
        }

        PreferenceUtil.SetAndSave(ValueKey, value);
        // Raised after saving, so a listener that reads Value sees the new number.
        OnChangeValue?.Invoke(Key, value);
        if (UseSendWithOnChangeValue)
        {
            // Sent before the time limit is checked, so these events go on after the milestones
            // have timed out.
            AnalyticsHelper.LogEvent(Key, AnalyticsTypeWithOnChange, value);
            Debugger.Verbose($"OnChange SendEvent : {Key}, value: {value}");
        }

        CheckAndSend();
    }

    protected static TimeSpan SinceInstallDate() => WallClock.Now - Profile.InstallTime.Date;

    protected static TimeSpan SinceInstallTime() => WallClock.Now - Profile.InstallTime;

    void CheckAndSend()
    {
        if (!IsSendable)
        {
            return;
        }

        if (!UsePostfix)
        {
            Send("not use postfix and Send");
            return;
        }

        var all = Enumerable.Range(0, AllowedPostfixes.Count);
        var passed = all.Where(i => i > SentIndex && AllowedPostfixes[i] <= Value);
        // With thresholds 10, 20 and 30 and none reported yet, a jump from 5 to 25 reports 10 and
        // 20 with interpolation, 20 with fitting, and nothing with neither, where the value must
        // equal a threshold.
        var due = UseInterpolation ? passed
            : UseFitToAllowedPostfix ? passed.TakeLast(1)
            : all.Where(i => AllowedPostfixes[i] == Value);
        // ToList settles which thresholds are due before the first send moves SentIndex.
        due.ToList().ForEach(SendWithAllowedPostfix);
    }

    void SendWithAllowedPostfix(int index)
    {
        // Set before sending, because CurrentEventName is built from it.
        SendValue = AllowedPostfixes[index];
        SentIndex = index;
        Send(nameof(SendWithAllowedPostfix));
    }

    void Send(string how)
    {
        AnalyticsHelper.LogEvent(CurrentEventName, AnalyticsType, 1);
        Debugger.Verbose($"{how} :: {CurrentEventName}");
        // Listeners get the stored value, not the threshold: a jump to 25 passes 25 for the
        // reports of both 10 and 20.
        OnSendEvent?.Invoke(Key, Value);
    }
}
