using System.Collections.Concurrent;

namespace Levels;

/// <summary>Works on many levels at once, on half of the cores so that the machine stays usable.</summary>
static class Workers
{
    /// <summary>The results in the order of the places, each as soon as it is known.</summary>
    public static IEnumerable<T> Map<T>(List<Place> places, Func<Place, T> work) =>
        Partitioner.Create(places, EnumerablePartitionerOptions.NoBuffering)
            .AsParallel().AsOrdered().WithMergeOptions(ParallelMergeOptions.NotBuffered)
            .WithDegreeOfParallelism(Math.Max(1, Environment.ProcessorCount / 2))
            .Select(work);
}
