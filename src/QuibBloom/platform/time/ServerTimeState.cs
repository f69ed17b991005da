namespace QorvModule.TimeUtility;

/// <summary>Whether the server clock rests on a server's reply.</summary>
public enum ServerTimeState
{
    Invalid,
    Valid,

    /// <summary>A fetch is under way, and there is no good value yet.</summary>
    Receiving,

    /// <summary>A fetch is under way; the last good value holds meanwhile.</summary>
    Updating,
}
