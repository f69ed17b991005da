/*
 * Maps the command line to one of the tool's commands and turns its outcome into the exit code.
 * Place.Parse reads the level list, the chosen command does the work and returns 0 or 1, and
 * expected errors end here with their message on the error stream and code 2.
 */
using System.Globalization;
using Levels;

const string Usage = """
    check [LEVELS [SEED]]           play each level many times and say what is out of range
    draw LEVELS FILE.png            a sheet of boards
    sketch LEVELS FILE.png          a sheet of the generator's first drafts, unplayed and unsaved
    play FILE|NUMBER SEED ANGLE...  play shots: degrees from straight up, negative to the left; "swap"; "auto"
    make LEVELS                     generate and measure these levels anew, and write their texts
    tune LEVELS                     keep the boards, and measure their moves and stars anew
    LEVELS: 7, 1-30, e1-e10 (the event pack), several of these joined by commas, or "all".
    """;

// Holds for the worker threads too, so numbers are read and printed with a decimal point whatever
// the machine's locale.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
try
{
    // An unknown command, a wrong number of arguments or none at all falls to the last arm, which
    // shows the usage by way of the error path. "play" also matches without shots and then prints
    // only the opening board.
    return args switch
    {
        ["check"] => CheckCommand.Run(Place.Parse("all")),
        ["check", var levels] => CheckCommand.Run(Place.Parse(levels)),
        ["check", var levels, var seed] => CheckCommand.Run(Place.Parse(levels), int.Parse(seed)),
        ["sketch", var levels, var file] => DrawCommand.Run(Place.Parse(levels), file, place => Generator.Sketch(new(place))),
        ["draw", var levels, var file] => DrawCommand.Run(Place.Parse(levels), file, place => place.Load()),
        ["play", var level, var seed, .. var shots] => PlayCommand.Run(level, int.Parse(seed), shots),
        ["make", var levels] => MakeCommand.Make(Place.Parse(levels)),
        ["tune", var levels] => MakeCommand.Tune(Place.Parse(levels)),
        _ => throw new FormatException(Usage),
    };
}
catch (Exception error) when (Unwrapped(error) is LevelDataException or FormatException or OverflowException or IOException)
{
    // Other kinds of exception pass the filter by and end the program with their stack trace.
    Console.Error.WriteLine(Unwrapped(error).Message);
    return 2;
}

// The workers wrap what they throw.
static Exception Unwrapped(Exception error) => error is AggregateException { InnerException: { } inner } ? inner : error;
