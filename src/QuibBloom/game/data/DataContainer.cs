namespace QuibBloom;

/// <summary>Data that the build has compiled, once for each data set.</summary>
public interface IMasterData<T>
{
    static abstract T Load(string dataSet);
}

/// <summary>Holds the one loaded copy of the master data.</summary>
public static class DataContainer<T> where T : class, IMasterData<T>
{
    static T? loaded;

    /// <summary>The data of the active data set, loaded on first access.</summary>
    public static T Data
    {
        get => loaded ?? Load(DataSet.Current);
        set => loaded = value;
    }

    public static bool IsLoaded => loaded != null;

    /// <summary>The data set that was loaded last.</summary>
    public static string Postfix { get; private set; } = DataSet.Master;

    /// <summary>Replaces the data. When the file cannot be read this throws, and the old data stays.</summary>
    public static T Load(string dataSet)
    {
        loaded = T.Load(dataSet);
        Postfix = dataSet;
        return loaded;
    }
}
