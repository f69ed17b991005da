using System.Text.Json;

namespace StandIn;

/// <summary>The configuration texts that point a game at the stand-in.</summary>
public sealed class GameConfiguration(int timeOutSec)
{
    static readonly JsonSerializerOptions Indented = new(Wire.Options) { WriteIndented = true };

    /// <summary>For the sections that name a time-out.</summary>
    public int TimeOutSec => timeOutSec;

    /// <summary>The back-end configuration by section. The game logs an error for one that is missing.</summary>
    public Dictionary<string, object> Sections { get; } =
        ((string[])["aurik", "mirrowen", "yorvick", "strevik", "tessar", "halvern"]).ToDictionary(key => key, _ => new object());

    /// <summary>The build switches. One that is missing has the game's own default.</summary>
    public Dictionary<string, object> Switches { get; } = new() { ["autoLoadFontAsset"] = true };

    /// <summary>Any further resource to replace, by its name, with what is written as its JSON.</summary>
    public Dictionary<string, object> Resources { get; } = [];

    /// <summary>Every text by the name of the resource that it replaces.</summary>
    public Dictionary<string, string> Texts() => new Dictionary<string, object>(Resources)
    {
        ["tovarn.configuration"] = new { TargetEnv = "production", configs = new { staging = Sections, production = Sections } },
        ["qorvmodule.configuration"] = Switches,
    }.ToDictionary(text => text.Key, text => JsonSerializer.Serialize(text.Value, Indented));

    /// <summary>Makes the folder that the game's --config takes.</summary>
    public void WriteTo(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var (name, text) in Texts())
        {
            PrivateFile.Write(Path.Combine(folder, name + ".json"), text);
        }
    }
}
