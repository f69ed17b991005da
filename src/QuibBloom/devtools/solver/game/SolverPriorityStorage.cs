/*
 * Reads the scores from a JSON resource once, at Start or at the first query if that comes
 * earlier, and answers later queries from memory.
 */
namespace QuibBloom;

/// <summary>Extra scores for a shot at a bubble, by the bubble's type.</summary>
public sealed class SolverPriorityStorage : QorvPlatform.SingletonComponent<SolverPriorityStorage>
{
    PriorityDataJsonClass? priorityData;

    /// <summary>
    /// The first entry of a type counts, so a duplicate further down has no effect. A type without
    /// an entry adds 0.
    /// </summary>
    public int GetAdditionalPoint(int type, bool canMatch) =>
        Load().data.Find(entry => entry.Type == type) is { } found ? canMatch ? found.MatchScore : found.NoMatchScore : 0;

    protected override void Start() => Load();

    PriorityDataJsonClass Load() =>
        priorityData ??= SimpleJsonConverter.Deserialize<PriorityDataJsonClass>(Resources.LoadText("Solver/priority")!)!;
}

public sealed class PriorityDataJsonClass
{
    public List<PriorityData> data = [];
}

public sealed class PriorityData
{
    public int Type;
    public int MatchScore;
    public int NoMatchScore;
}
