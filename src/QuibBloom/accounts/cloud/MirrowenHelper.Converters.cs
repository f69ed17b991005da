/*
 * Turns the device's records into keyed texts and back, and writes received records into the game.
 * Each converter handles its own kind, found by the converter key within a data key. Converters
 * must be added before anything is read or saved, and the order in which they are added is the
 * order in which their records are saved. Outgoing data passes from GetAllClientDataObjects to
 * Serialize; incoming data from DeserializeWithDataObjects to SaveToClient.
 */
namespace QorvPlatform.Mirrowen;

// Between the game's records and the texts that travel, through the converters that the game has plugged in.
public static partial class MirrowenHelper
{
    static readonly OrderedDictionary<string, DataConverterBase> dataConverters = [];

    public static IReadOnlyList<DataConverterBase> DataConverters => dataConverters.Values;

    /// <summary>
    /// Stops at the first converter that is not ready, so only that one is logged. With no
    /// converters at all it is true.
    /// </summary>
    public static bool IsDataObjectReady
    {
        get
        {
            var unready = DataConverters.FirstOrDefault(converter => !converter.IsReadyToSync);
            if (unready != null)
            {
                Debugger.Verbose($"Mirrowen :: {unready.Key} is false");
            }

            return unready == null;
        }
    }

    /// <summary>
    /// Throws when a converter with the same key has been added already.
    /// </summary>
    public static void AddDataConverter(DataConverterBase dataConverter) => dataConverters.Add(dataConverter.Key, dataConverter);

    /// <summary>
    /// Counts indices without loading any record. A twin that its converter does not list is left
    /// out, so a converter with only the single index and a twin at 0 counts 1 here but sends 2
    /// texts.
    /// </summary>
    public static int GetAllDataKeyCounts() => DataConverters.Sum(converter => converter.GetAllClientDataIndices().Count);

    public static OrderedDictionary<string, DataObjectBase> GetAllClientDataObjects() => new(
        from converter in DataConverters
        from index in converter.GetAllClientDataIndices()
        let data = converter.LoadFromClientWithSetAdditionalInfo(index)
        select KeyValuePair.Create(data.Key, data));

    public static OrderedDictionary<string, string> SerializeAllClientData() => Serialize(GetAllClientDataObjects().Values);

    /// <summary>What cannot be read, or belongs to no converter, is left out.</summary>
    public static OrderedDictionary<string, DataObjectBase> DeserializeWithDataObjects(
        IReadOnlyDictionary<string, string> jsonDatas)
    {
        OrderedDictionary<string, DataObjectBase> objects = [];
        foreach (var (dataKey, jsonStr) in jsonDatas)
        {
            if (ConvertJsonDataToDataObject(dataKey, jsonStr) is { } data)
            {
                // Stored under the key stamped from converter and index, not the one received; if
                // two come out the same, the later wins.
                objects[data.Key] = data;
            }
        }

        return objects;
    }

    public static DataObjectBase? ConvertJsonDataToDataObject(string dataKey, string jsonStr)
    {
        AssertGiven(dataKey);
        AssertGiven(jsonStr);
        try
        {
            // Another version's kind of record may have an index that does not read here.
            return dataConverters.GetValueOrDefault(UploadClientDataParam.ConverterKeyOf(dataKey))
                ?.LoadFromJsonStrWithSetAdditionalInfo(jsonStr, UploadClientDataParam.Parse(dataKey).index);
        }
        catch (Exception error)
        {
            Debugger.Assert(false, $"MirrowenHelper.ConvertJsonDataToDataObject exception {error.Message}");
            Debugger.Error($"MirrowenHelper : ConvertJsonDataToDataObject exception {error.Message}");
            return null;
        }
    }

    public static void ClearDataBeforeSaveToClient(IReadOnlyDictionary<string, DataObjectBase> serverDataObjects)
    {
        foreach (var converter in DataConverters)
        {
            converter.ClearDataBeforeSaveToClient(serverDataObjects);
        }
    }

    public static void SaveToClient(IReadOnlyDictionary<string, DataObjectBase>? dataObjects)
    {
        // Null leaves the device untouched, whereas an empty set still goes on to the clearing
        // below.
        if (dataObjects == null)
        {
            Debugger.Verbose("SaveToClient :: dataObjects is null");
            return;
        }

        // Runs for every converter, even one with no record among these, and before the first
        // save, or it could wipe what was just written.
        ClearDataBeforeSaveToClient(dataObjects);

        // Whatever order the server keeps: a plain key goes before its numbered twin, which is never the older of the two.
        foreach (var data in dataObjects.Values.OrderBy(data => (dataConverters.IndexOf(data.ConverterKey), data.Index)))
        {
            dataConverters[data.ConverterKey].SaveToClient(data);
        }
    }

    /// <exception cref="ArgumentException">Two of the objects have the same key.</exception>
    static OrderedDictionary<string, string> Serialize(IReadOnlyList<DataObjectBase> objects)
    {
        OrderedDictionary<string, string> texts = new(objects.Select(data => KeyValuePair.Create(data.Key, data.ToJsonStr())));
        foreach (var single in objects.Where(data => data.Index == DataObjectBase.SingleIndex))
        {
            var converter = dataConverters[single.ConverterKey];
            if (converter.TwinOfSingle is { } index)
            {
                // The twin is read afresh from the device, not taken from the objects passed in,
                // and replaces any text already under its key.
                var twin = converter.LoadFromClientWithSetAdditionalInfo(index);
                texts[twin.Key] = twin.ToJsonStr();
            }
        }

        return texts;
    }
}
