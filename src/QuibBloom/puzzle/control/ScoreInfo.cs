namespace QuibBloom;

/// <summary>What a run has earned.</summary>
public sealed class ScoreInfo
{
    public int score;
    public int star;
}
