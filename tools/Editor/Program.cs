using Tests;

// Saves of its own, so that it runs beside the game and a play-test touches nobody's progress.
string[] arguments = ["--data", Path.Combine(Repository.Root, "artifacts", "editor"), .. args];
var switches = new StartArguments(arguments);
if (switches.WantsHelp || switches.Problem != null)
{
    Console.Error.WriteLine(switches.Problem ?? "Edits the level texts of this checkout.");
    Console.Error.WriteLine($"Usage: Editor {StartArguments.Usage}");
    return switches.WantsHelp ? 0 : 2;
}

try
{
    new WindowHost(new LevelEditor(Repository.LevelTexts), arguments).Run();
    return 0;
}
catch (StartException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
