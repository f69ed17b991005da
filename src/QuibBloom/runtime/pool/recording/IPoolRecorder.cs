namespace QorvModule.ZNPool;

/// <summary>Watches the pool, as an aid for tuning its warm-up list.</summary>
public interface IPoolRecorder : IPoolEvent
{
    /// <summary>Writes what was seen, and a warm-up list that fits it, as two new files in the data folder.</summary>
    void WriteProfile();
}
