namespace QorvPlatform.AnalyticsBase;

/// <summary>The senders that an event goes to. A sender takes part when its type has no bit outside the mask.</summary>
[Flags]
public enum ANALYTICS_TYPE
{
    NONE = 0,

    /// <summary>Our own collector.</summary>
    VARROW = 1,
    FACEBOOK = 2,
    FIREBASE = 4,
    APPSFLYER = 8,
    ALL = 15,
}
