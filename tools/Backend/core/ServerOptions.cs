namespace StandIn;

/// <summary>How a stand-in is run. The defaults suit a test: any free port, nothing on disk and nobody there yet.</summary>
public sealed record ServerOptions
{
    public int Port { get; init; }

    /// <summary>It listens nowhere: whoever started it hands it each call and each event.</summary>
    public bool IsInMemory { get; init; }

    /// <summary>Where the state is kept between runs.</summary>
    public string? StateFolder { get; init; }

    /// <summary>Adds what makes playing by hand worth while: gifts, made-up players and their teams.</summary>
    public bool IsPopulated { get; init; }

    /// <summary>The control centre gives every device the developer flag.</summary>
    public bool GrantsDeveloper { get; init; }

    /// <summary>Fills <see cref="Server.Calls"/>, which would only grow in a server that runs for days.</summary>
    public bool RecordsCalls { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;
}
