namespace QuibBloom;

/// <summary>Finds JSON texts by name, through whichever file system has been installed.</summary>
public abstract class JsonFileSystem
{
    public static JsonFileSystem? Installed { get; set; }

    public static bool HasVaileFileSystem => Installed != null;

    public static string Read(string name) =>
        (Installed ?? throw new InvalidOperationException("No JSON file system is installed.")).ReadText(name);

    protected abstract string ReadText(string name);
}
