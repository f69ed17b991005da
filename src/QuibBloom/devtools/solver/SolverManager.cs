namespace QuibBloom;

/// <summary>Not available yet: runs of the automatic player over many levels. None is ever active.</summary>
public sealed class SolverManager
{
    public static SolverManager Instance { get; } = new();

    public bool IsActive => false;

    public int CurrentLevelIndex => 0;

    public int CurrentPlayCount => 0;
}
