using System.Text.Json;

namespace Tests;

/// <summary>What is left of infinite lives after all that can happen to a clock. The monkey's ledger has to agree.</summary>
public class InfiniteLivesClockTests
{
    /// <param name="story">What happens, each with its minutes.</param>
    [Theory]
    [InlineData("give 60, play 10", 50)]
    [InlineData("give 60, sleep 20, close 20", 20)]
    [InlineData("give 60, sleep 70, give 10", 10)]
    // Ahead and corrected: they are over only while the clock says so. Less than an hour may as well have passed.
    [InlineData("give 60, turn 525600", 0)]
    [InlineData("give 60, turn 525600, close 10, turn -525600, sleep 10", 40)]
    [InlineData("give 60, turn 30, turn -30", 30)]
    [InlineData("give 1440, turn 120, sleep 10, turn -120", 1430)]
    [InlineData("give 60, turn 525600, give 10, turn -525600", 10)]
    // A night of eight hours, after which the clock starts three hours ahead.
    [InlineData("give 1440, close 660, turn -180", 960)]
    // It stays ahead over a second break.
    [InlineData("give 1440, turn 540, close 180, turn -540", 1260)]
    // Set back, and returned: they run on at their pace.
    [InlineData("give 60, turn -525600, sleep 10", 50)]
    [InlineData("give 60, turn -525600, close 10, turn 525600, sleep 10", 40)]
    [InlineData("give 60, turn -60, play 20, turn 60", 40)]
    [InlineData("give 60, turn -1500, turn -1500, give 10, turn 3000, close 10", 60)]
    // A leap towards the date that it fell from is taken for its return, at most an hour before.
    [InlineData("give 60, turn -60, close 20", 60)]
    // Both in turn.
    [InlineData("give 1440, turn 60, turn -60, turn 60, turn -10080, turn 10080", 1380)]
    [InlineData("give 60, turn 525600, turn -536000, sleep 20, turn 10400, close 20", 20)]
    [InlineData("give 1440, turn -10080, turn 420, turn 10080, turn -10500", 1020)]
    [InlineData("give 1440, turn -10080, turn 420, turn 10080, turn -420", 1440)]
    [InlineData("give 1440, turn 420, turn -10080, turn 10080, turn -420", 1440)]
    [InlineData("give 1440, turn -1440, turn 120, turn -1440, turn 2880, turn -1440", 1320)]
    public void EachMinuteRunsOnce(string story, int left) => Assert.Equal(left, Play(story), 0.4);

    static double Play(string story)
    {
        using var folder = new TempFolder();
        var clock = new DateTimeOffset(2027, 3, 10, 12, 0, 0, TimeSpan.Zero);
        var savedBooks = JsonSerializer.Serialize(new Books { Coins = 100, Lives = 5 });
        var left = 0.0;
        foreach (var sitting in ("0, " + story).Split("close "))
        {
            var parts = sitting.Split(", ", StringSplitOptions.RemoveEmptyEntries);
            clock += TimeSpan.FromMinutes(int.Parse(parts[0]));
            Fresh.Run(host =>
            {
                host.Clock.Now = clock;
                HeartSystem.Init(null);
                var books = JsonSerializer.Deserialize<Books>(savedBooks)!;
                var ledger = new Ledger(books, new());

                // The ledger cannot look before a scene stands.
                host.Run(6);
                Look(1.1);
                foreach (var part in parts.Skip(1))
                {
                    var words = part.Split(' ');
                    var minutes = int.Parse(words[^1]);
                    switch (words[0])
                    {
                        case "give":
                            HeartSystem.AddInfiniteMinutes(minutes);
                            ledger.AddMinutes(minutes, "");
                            break;
                        case "play":
                            Look(minutes * 60);
                            break;
                        default:
                            host.Clock.Advance(TimeSpan.FromMinutes(minutes));
                            break;
                    }

                    Look(1.1);
                }

                // The ledger bears with a difference for three seconds.
                Look(4);
                left = HeartSystem.GetRemainInfiniteTime.TotalMinutes;
                clock = host.Clock.Now;
                savedBooks = JsonSerializer.Serialize(books);

                void Look(double seconds)
                {
                    for (var steps = seconds * Time.StepsPerSecond; steps > 0; steps--)
                    {
                        host.Step();
                        ledger.Check();
                    }
                }
            }, folder.Path);
        }

        return left;
    }
}
