namespace Engine;

/// <summary>The game cannot start. The message tells the player why.</summary>
public sealed class StartException(string message) : Exception(message);
