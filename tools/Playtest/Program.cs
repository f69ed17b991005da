/*
 * Runs one named playthrough of the real game and turns its outcome into an exit code. The script
 * is posted to the frame loop before host.Run starts, so it acts while the game is running, and
 * the lines after host.Run only judge what it left behind in finished and errors. The exit code is
 * 2 for wrong arguments, 0 for a script that ended with exactly the expected number of error
 * lines, and 1 otherwise.
 */
using Playtest;

const string Usage = """
    Playtest SCRIPT --data FOLDER [--pictures FOLDER] [--cpu]
    Plays the real game in a real window, with clicks and keys that come from outside (X11, xdotool).
      first-level     a new player: terms, level 1, its clear, the map; also resizes the window
      first-minutes   a new player: five levels, a failed one, lives run out and are refilled, settings, quit
      come-back       after first-minutes, on the same folder: everything is where it was
      events          first-level with a collector of its own, at which the level's logs must arrive
      ads             the banner, in a widened window too; the interstitial after a clear; a purchase ends them
      cloud-first, cloud-second, cloud-afresh   two devices and their cloud save; .ci/two-devices starts them
      typing          accents, Hangul and emoji are typed, selected, pasted and deleted in a field (needs xclip)
      editor          the level editor, on a copy of the texts: a new episode, a wolf level, a play-test, the map
      developer       the debug pad, the cheat page and the solver; .ci/windows starts it with the flag
      away            the window is covered, minimised and closed by its X (needs openbox and xev)
      daily           the calendar, the piggy bank, the wheel and the daily quest
      progress        a gap in the progress, replays and the challenge; run it seven times on the same folder
      seasons         the Christmas challenge, both passes, and the dated offers
      team            founds a team on a server of its own, whose made-up players come and talk
      ranks           the leaderboards among made-up players, a rival's team, and the test game service
      team-founder    with team-friend, on another screen and with the same --config: two windows found, join, chat and give
    """;

// Some of these names are compared again further down, to start a server or to choose the editor's
// game. Renaming a key here alone would still run its script, but without that preparation.
var scripts = new Dictionary<string, Func<Player, Task>>
{
    ["first-level"] = Scripts.FirstLevel,
    ["first-minutes"] = Scripts.FirstMinutes,
    ["events"] = EventsScript.Run,
    ["ads"] = AdsScript.Play,
    ["typing"] = TypingScript.Run,
    ["away"] = AwayScript.Play,
    ["come-back"] = Scripts.ComeBack,
    ["cloud-first"] = CloudScripts.First,
    ["cloud-second"] = CloudScripts.Second,
    ["cloud-afresh"] = CloudScripts.Afresh,
    ["editor"] = EditorScript.Run,
    ["developer"] = DeveloperScript.Play,
    ["daily"] = DailyScript.Play,
    ["seasons"] = SeasonScript.Play,
    ["progress"] = ProgressScript.Play,
    ["ranks"] = RanksScript.Play,
    ["team"] = TeamScript.Alone,
    ["team-founder"] = TeamScript.Founder,
    ["team-friend"] = TeamScript.Friend,
};

if (args is not [var name, "--data", _, ..] || !scripts.TryGetValue(name, out var script))
{
    Console.Error.WriteLine(Usage);
    return 2;
}

// Both servers are up before the host is built and are disposed when the program returns. For
// other scripts the variable is null, which using accepts.
using var collector = name == "events" ? EventsScript.StartCollector() : null;
using var teamServer = name is "team" or "ranks" ? TeamScript.StartServer() : null;
var errors = 0;
// Attached before the host exists, so errors logged while it is being built count too.
EngineLog.LineWritten += (text, _, kind) =>
    errors += kind is LogKind.Log or LogKind.Warning || (Player.ExpectedError is { } part && text.Contains(part)) ? 0 : 1;
var host = new WindowHost(name == "editor" ? EditorScript.MakeGame(args[2]) : new QuibBloomGame(), args);
var frames = new FrameTimes(host);
// Without --pictures the skipped sequence is empty, the folder becomes null and the player saves
// nothing.
var player = new Player(host, args.SkipWhile(argument => argument != "--pictures").ElementAtOrDefault(1), frames);
var finished = false;
Frame.Post(() => Play().Forget());
host.Run();
// A script whose last tap ends the game never gets to set finished, so its announcement counts
// instead.
finished |= player.ExpectsQuit;
Console.WriteLine(frames);
Console.WriteLine($"{name}: {(finished ? "played to its end" : "NOT played to its end")}, {errors} error lines");
// The count must match exactly: a provoked error that fails to appear is as wrong as one too many.
return finished && errors == player.ExpectedErrors ? 0 : 1;

async Task Play()
{
    try
    {
        await script(player);
        finished = true;
    }
    catch (Exception error)
    {
        EngineLog.Exception(error);
        await player.Picture("failure");
    }

    Application.Quit();
}
