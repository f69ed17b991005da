namespace QuibBloom;

/// <summary>Reads the source texts of the loaded data set.</summary>
public sealed class ResourceFileSystem : JsonFileSystem
{
    public string subPath => DataContainer<Data.Root>.Postfix;

    protected override string ReadText(string name) => File.ReadAllText($"{LevelFileManager.TextRoot}{subPath}/{name}.txt");
}
