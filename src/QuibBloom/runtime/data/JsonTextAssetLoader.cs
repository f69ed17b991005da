using System.Text.Json;
using QorvModule.SimpleJsonGeneral;

namespace QorvModule.Utility;

/// <summary>Reads a shipped JSON text as an object, with a fallback for a text that is missing or broken.</summary>
public sealed class JsonTextAssetLoader<T>(string path, T defaultInstance)
{
    public bool TryLoad(out T instance)
    {
        instance = defaultInstance;
        if (Resources.LoadText(path) is not { } text)
        {
            return false;
        }

        try
        {
            instance = JsonSerializer.Deserialize<T>(text, GeneralSimpleJsonSerializer.Options) ?? throw new JsonException();
            return true;
        }
        catch (Exception)
        {
            ColoredDebug.Log("Json 전환에 실패했습니다. " + text, DebugColor.Red);
            return false;
        }
    }

    public void Save(T instance) =>
        ColoredDebug.Log($"'{path}' can be saved only in an editor, not by the game. Please check the caller.", DebugColor.Red);
}
