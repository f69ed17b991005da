/*
 * Plays one level with the shots given as words and prints the board before the first and after
 * each one, with the events between. A shot is an angle, a swap of the two bubbles, or a move
 * chosen by AutoPlayer.
 */
namespace Levels;

/// <summary>Plays shots from the command line and prints the board after each.</summary>
static class PlayCommand
{
    public static int Run(string fileOrNumber, int seed, string[] shots)
    {
        // Of a list or range only the first level is played. A text file has no place, and its
        // round is given a gauge.
        var place = fileOrNumber.EndsWith(".txt") ? null : Place.Parse(fileOrNumber)[0];
        var level = place?.Load() ?? Place.LoadChecked(fileOrNumber);
        var round = new Round(level.bubbles, level.clearCondition, level.boardCondition, seed, place?.HasGauge ?? true);
        var player = new AutoPlayer(round, AutoPlayer.Human, seed);
        Print(round);
        // CanShoot is asked anew before each word, so words left over once the round ends are
        // ignored.
        foreach (var shot in shots.TakeWhile(_ => round.CanShoot))
        {
            if (shot == "swap")
            {
                round.Swap();
                Console.WriteLine($"> swap: now {round.Current}, then {round.Next}\n");
                continue;
            }

            // Angles are read only when their turn comes: a bad one stops the program after the
            // earlier shots have been played and printed.
            var move = shot == "auto" ? player.Choose() : new Move(float.DegreesToRadians(Degrees(shot)), Ammo.Current);
            var turn = move.PlayOn(round);
            Console.WriteLine($"> shot {round.ShotCount}: {turn.Shot} at {float.RadiansToDegrees(move.Angle):0.#} degrees");
            foreach (var happened in turn.Events)
            {
                Console.WriteLine($"  {happened}");
            }

            Print(round);
        }

        return 0;
    }

    /// <summary>
    /// TryParse also accepts "NaN" and infinity, hence the second test.
    /// </summary>
    static float Degrees(string text) => float.TryParse(text, out var degrees) && float.IsFinite(degrees)
        ? degrees
        : throw new FormatException($"\"{text}\" is no angle.");

    static void Print(Round round)
    {
        // Clearing is asked first, or a won round that takes no more shots would read as out of
        // moves.
        var state = round.IsCleared ? $"cleared with {round.Stars} stars"
            : round.CanShoot ? $"now {round.Current}, then {round.Next}"
            : "out of moves";
        Console.Write(round.Board);
        Console.WriteLine($"score {round.Score}, moves {round.MovesLeft}, {round.Mission} {round.MissionLeft} to go, {state}\n");
    }
}
