namespace Levels;

/// <summary>Reads the drawings under "designs": each begins with "= name", and "//" starts a comment line.</summary>
static class Designs
{
    public static List<(string Name, string[] Lines)> Read(string file)
    {
        var lines = File.ReadLines(Path.Combine(AppContext.BaseDirectory, "designs", file)).Where(line => !line.StartsWith("//"));
        return [.. string.Join('\n', lines).Split("= ", StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(block => block.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            .Select(block => (block[0], block[1..]))];
    }
}
