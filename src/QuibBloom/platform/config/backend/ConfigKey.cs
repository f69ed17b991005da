namespace QorvPlatform.TovarnConfig;

/// <summary>The sections of the back-end configuration, one for each service.</summary>
public static class ConfigKey
{
    /// <summary>Accounts.</summary>
    public const string Aurik = "aurik";

    /// <summary>Cloud save.</summary>
    public const string Mirrowen = "mirrowen";

    /// <summary>Item delivery.</summary>
    public const string Yorvick = "yorvick";

    /// <summary>Leaderboards.</summary>
    public const string Strevik = "strevik";

    /// <summary>Teams and team chat.</summary>
    public const string Tessar = "tessar";

    public const string Halvern = "halvern";
}
