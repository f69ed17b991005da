namespace QuibBloom;

/// <summary>Makes a set of levels the one that is played.</summary>
public static class DataSetSetter
{
    public static void Apply(string setName)
    {
        // Loading the same set again would leave whoever holds a level with a record that is no longer the live one.
        if (!DataContainer<Data.Root>.IsLoaded || DataContainer<Data.Root>.Postfix != setName)
        {
            DataContainer<Data.Root>.Load(setName);
        }

        Preferences.SetString(DataSet.PreferenceKey, setName);
        Profile.SetPrefix(setName);
    }
}
