namespace QorvPlatform.AnalyticsBase;

/// <summary>For how long a milestone reports.</summary>
public enum ActionEventType
{
    /// <summary>Until its time limit after the moment of the install.</summary>
    INST,

    /// <summary>For ever, from 0 again each day.</summary>
    DAILY,

    /// <summary>For seven days from the install's midnight.</summary>
    D7,

    /// <summary>For ten days from the install's midnight.</summary>
    D10,

    /// <summary>For ever.</summary>
    LT,
}

/// <summary>Who feeds a milestone: the platform by itself, or the game.</summary>
public enum CallResponsibility
{
    PLATFORM,
    STUDIO,
}
