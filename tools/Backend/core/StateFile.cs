using System.Text.Json;
using System.Text.Json.Nodes;

namespace StandIn;

/// <summary>What the services remember, as one JSON file: the game never replaces an account that its server forgot.</summary>
public sealed class StateFile
{
    static readonly JsonSerializerOptions Options = new() { IncludeFields = true, WriteIndented = true };

    readonly string? path;
    readonly JsonObject loaded = [];
    readonly Dictionary<string, object> states = [];
    string written = "";

    public StateFile(string? folder)
    {
        if (folder != null)
        {
            path = Path.Combine(Directory.CreateDirectory(folder).FullName, "state.json");
            loaded = File.Exists(path) ? JsonSerializer.Deserialize<JsonObject>(File.ReadAllText(path)) ?? [] : [];
        }
    }

    /// <summary>The state under that name as the last run left it. Its public fields and properties are kept.</summary>
    public T Keep<T>(string name) where T : class, new()
    {
        var state = loaded[name]?.Deserialize<T>(Options) ?? new T();
        states.Add(name, state);
        return state;
    }

    internal void Save()
    {
        if (path == null || JsonSerializer.Serialize(states, Options) is var text && text == written)
        {
            return;
        }

        PrivateFile.Write(path, text);
        written = text;
    }
}
