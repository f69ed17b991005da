namespace QorvPlatform.Aurik;

/// <summary>Chooses between the device's account and the one that a social login already belongs to.</summary>
public interface IDuplicateLoginResolver
{
    /// <summary>Of several resolvers, the lowest is used.</summary>
    int executeOrder { get; }

    bool IsReadyToResolve { get; }

    /// <summary>May wait for the player for as long as that takes.</summary>
    Task<ResolveDuplicateLoginResult> Execute(
        string clientUserId, string clientSessionKey, string serverUserId, string serverSessionKey);

    /// <summary>Runs when the account service has carried the choice out.</summary>
    /// <returns>Whether the resolver's own side of it succeeded too.</returns>
    Task<bool> ProcessAfterResolve(ResolveDuplicateLoginResult result);
}

public enum ResolveDuplicateLoginResult
{
    /// <summary>The device keeps its account, and the social link moves to it.</summary>
    SelectClient,

    /// <summary>The device takes on the other account.</summary>
    SelectServer,

    Error,

    /// <summary>The player has closed the question.</summary>
    Declined,
}
