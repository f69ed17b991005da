namespace QorvPlatform.TovarnConfig;

/// <summary>Which set of back-end servers is meant. Kept out of the flat namespace, where it would hide System's.</summary>
public enum Environment
{
    Staging,
    Production,
}

/// <summary>The environments' names in the configuration text.</summary>
public static class EnvironmentsString
{
    public static string From(Environment env) => env switch
    {
        Environment.Staging => "staging",
        Environment.Production => "production",
        _ => "",
    };

    public static Environment ToEnv(string? envString) =>
        envString == "production" ? Environment.Production : Environment.Staging;
}
