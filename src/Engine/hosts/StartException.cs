namespace Engine;

/// <summary>The system has no screen to give, as in a terminal without a desktop.</summary>
public sealed class NoWindowException(string? reason) : Exception($"No window can be opened: {reason}.");
