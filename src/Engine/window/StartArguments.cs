/*
 * Reads the command line once, in the constructor, and keeps the outcome in properties. A bad
 * switch throws nothing: the first fault stays in Problem and reading goes on, so WantsHelp can be
 * set beside it. When a switch is repeated, its last folder counts.
 */
namespace Engine;

/// <summary>The switches of a start. Whatever is no switch, such as a link or "key=value", is left to the game.</summary>
public sealed class StartArguments
{
    public const string Usage = """
        [--data FOLDER] [--config FOLDER] [--cpu] [--help]
          --data FOLDER    keep the saves in this folder
          --config FOLDER  use the JSON texts in this folder in place of the shipped ones of the same names
          --cpu            draw without OpenGL
          --help           show this and end
        """;

    public StartArguments(IEnumerable<string> arguments)
    {
        var rest = new Queue<string>(arguments);
        while (rest.TryDequeue(out var argument))
        {
            switch (argument)
            {
                case "--data":
                    DataFolder = TakeFolder(argument, rest);
                    break;
                case "--config":
                    ConfigFolder = TakeFolder(argument, rest);
                    break;
                case "--cpu":
                    WithoutGpu = true;
                    break;
                case "--help" or "-h":
                    WantsHelp = true;
                    break;
                // Two dashes make a switch, so "--cpux" is a problem, while "-x" or "key=value"
                // matches no case and is passed over.
                case ['-', '-', ..]:
                    Problem ??= $"{argument} is not a switch of this program.";
                    break;
            }
        }

        // Only the config folder must exist already; the data folder is not checked here.
        if (ConfigFolder != null && !Directory.Exists(ConfigFolder))
        {
            Problem ??= $"There is no folder {ConfigFolder}.";
        }
    }

    public string? DataFolder { get; }
    public string? ConfigFolder { get; }
    public bool WithoutGpu { get; }
    public bool WantsHelp { get; }

    /// <summary>Why the start should be refused. A mistyped --data must not end up playing on the real save.</summary>
    public string? Problem { get; private set; }

    string? TakeFolder(string name, Queue<string> rest)
    {
        // Peeks before taking: in "--data --cpu" the second stays queued and still works as a
        // switch, while Problem names --data.
        if (rest.TryPeek(out var next) && !string.IsNullOrWhiteSpace(next) && !next.StartsWith("--", StringComparison.Ordinal))
        {
            return rest.Dequeue();
        }

        Problem ??= $"{name} needs a folder after it.";
        return null;
    }
}
