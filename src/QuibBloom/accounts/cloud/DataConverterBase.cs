namespace QorvPlatform.Mirrowen;

/// <summary>Carries one kind of record between the game and the cloud save, which knows nothing of the game's types.</summary>
public abstract class DataConverterBase
{
    /// <summary>Holds no at sign, full stop or blank: it becomes part of data keys and form field names.</summary>
    public abstract string Key { get; }

    public abstract bool IsReadyToSync { get; }

    /// <summary>The index under which the single object travels too. Both are sent, or the stale one could win.</summary>
    public virtual int? TwinOfSingle => null;

    public abstract DataObjectBase LoadFromClient(int index);

    public abstract void ClearDataBeforeSaveToClient(IReadOnlyDictionary<string, DataObjectBase> serverDataObjects);

    public abstract void SaveToClient(DataObjectBase data);

    public abstract DataObjectBase LoadFromJsonStr(string jsonStr);

    public virtual IReadOnlyList<int> GetAllClientDataIndices() => [DataObjectBase.SingleIndex];

    public DataObjectBase LoadFromClientWithSetAdditionalInfo(int index) => Stamp(LoadFromClient(index), index);

    public DataObjectBase LoadFromJsonStrWithSetAdditionalInfo(string jsonStr, int index) =>
        Stamp(LoadFromJsonStr(jsonStr), index);

    DataObjectBase Stamp(DataObjectBase data, int index)
    {
        data.Key = new UploadClientDataParam(Key, index).DataKey;
        data.ConverterKey = Key;
        data.Index = index;
        return data;
    }
}
