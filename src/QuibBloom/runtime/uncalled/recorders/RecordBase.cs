namespace QorvModule.Recorder;

/// <summary>One object that keeps itself in a recorder; a missing or unreadable one starts fresh.</summary>
public abstract class RecordBase<T>(IRecorder recorder) where T : class, new()
{
    public IRecorder Recorder { get; protected set; } = recorder;

    public T Record => field ??= Load();

    protected abstract string Key { get; }

    public virtual void Save() => Recorder.Set(Key, Record);

    protected virtual T Load() => Recorder.Get<T?>(Key, null) ?? new T();
}
