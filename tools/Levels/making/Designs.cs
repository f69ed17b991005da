namespace Levels;

/// <summary>Reads the drawings under "designs": each begins with an empty line and "= name"; "//" starts a comment.</summary>
static class Designs
{
    public static List<(string Name, string[] Lines)> Read(string file)
    {
        var lines = File.ReadLines(Path.Combine(AppContext.BaseDirectory, "designs", file)).Where(line => !line.StartsWith("//"));
        return [.. ("\n" + string.Join('\n', lines)).Split("\n\n= ", StringSplitOptions.RemoveEmptyEntries)
            .Select(block => block.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            .Select(block => (block[0], block[1..]))];
    }
}
