namespace QorvPlatform.Strevik;

/// <summary>What the leaderboards ask the game about the player.</summary>
public interface IExternalFunctionsDelegate
{
    bool IsReadyTeamAPI { get; }

    string MyTeamId { get; }

    string MyName { get; }

    string? MyCountry { get; }
}
