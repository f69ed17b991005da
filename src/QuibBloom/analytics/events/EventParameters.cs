namespace QorvPlatform.AnalyticsBase;

/// <summary>One event's parameters: named ones in their order, and positional values that each sender names itself.</summary>
public sealed class EventParameters
{
    public EventParameters() => data = new Data();

    /// <summary>Shares the map and the array; nothing is copied.</summary>
    public EventParameters(Data data) => this.data = new Data { dict = data.dict, array = data.array };

    public Data data { get; }

    public OrderedDictionary<string, object?> dict
    {
        get => data.dict;
        set => data.dict = value;
    }

    public object?[]? array
    {
        get => data.array;
        set => data.array = value;
    }

    public static EventParameters CreateFromStringDict(IEnumerable<KeyValuePair<string, string>> paramDict)
    {
        var parameters = new EventParameters();
        foreach (var (key, value) in paramDict)
        {
            Debugger.Assert(key != null, "EventParameters.CreateFromStringDict entry.Key is null");
            if (key != null)
            {
                parameters.Add(key, value ?? "");
            }
        }

        return parameters;
    }

    /// <summary>Names the values "v1", "v2" and so on.</summary>
    public static EventParameters CreateDictFromValues(object?[] values) =>
        CreateFromStringDict(values.Select((value, i) => KeyValuePair.Create($"v{i + 1}", AnalyticsUtils.TextOf(value))));

    /// <exception cref="ArgumentException">The name is taken.</exception>
    public EventParameters Add(string key, string? value) => AddObject(key, value);

    /// <inheritdoc cref="Add(string, string?)"/>
    public EventParameters Add(string key, double value) => AddObject(key, value);

    public EventParameters SetValues(params object?[]? values)
    {
        array = values;
        return this;
    }

    /// <summary>Repairs names and fills in missing values.</summary>
    /// <exception cref="ArgumentException">Two names are the same once they are repaired.</exception>
    public void CheckAndConvert()
    {
        for (var i = 0; i < dict.Count; i++)
        {
            var (key, value) = dict.GetAt(i);
            dict.SetAt(i, AnalyticsUtils.Convert2AlphanumericOrUnderscore(key), value ?? "");
        }
    }

    /// <summary>The sender's own copy, in which the positional values have their names.</summary>
    /// <param name="eventName">Decides whether the values may stand in the debug log.</param>
    public EventParameters Build(IAnalyticsSender sender, string eventName = "")
    {
        var built = this;
        if (array != null)
        {
            built = Clone();
            foreach (var (key, value) in sender.MakeParamsFromValues(built.array!).dict)
            {
                built.AddObject(key, value);
            }

            built.array = [];
        }

        var shown = AnalyticsUtils.ForDebugLog(eventName, built.ToJson());
        Debugger.Verbose($"EventParameters Build. sender: {sender.AnalyticsType}, value:{shown}");
        return built;
    }

    /// <summary>Where the event has a parameter of the same name, that one stays.</summary>
    public void AddUserProperties(IEnumerable<KeyValuePair<string, string>> userPropertyDict)
    {
        foreach (var (key, value) in userPropertyDict)
        {
            if (!dict.TryAdd(key, value))
            {
                Debugger.Assert(false, $"UserProperty Key {key}가 이미 존재합니다.");
            }
        }
    }

    public EventParameters Clone() => new(new Data { dict = GetDict(), array = array?.ToArray() });

    public OrderedDictionary<string, string> ToStringDictionary()
    {
        OrderedDictionary<string, string> texts = [];
        foreach (var (key, value) in dict)
        {
            Debugger.Assert(value != null, "EventParameters.ToStringDictionary param.Value is null");
            texts.Add(key, AnalyticsUtils.TextOf(value));
        }

        return texts;
    }

    public OrderedDictionary<string, object?> GetDict() => new(dict);

    public string ToJson()
    {
        try
        {
            return SimpleJsonConverter.Serialize(dict);
        }
        catch (Exception error)
        {
            Debugger.Error($"EventParameters ToJson Failed {error}");
            return "";
        }
    }

    EventParameters AddObject(string key, object? value)
    {
        dict.Add(key, value);
        return this;
    }

    /// <summary>The content as it is stored.</summary>
    public sealed class Data
    {
        public OrderedDictionary<string, object?> dict = [];
        public object?[]? array = [];
    }
}
