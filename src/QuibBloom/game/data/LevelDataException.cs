namespace QuibBloom;

/// <summary>A level text or the master file is missing or wrong. The message names the file.</summary>
public sealed class LevelDataException(string message, Exception? cause = null) : Exception(message, cause);
