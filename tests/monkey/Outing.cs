/*
 * Plays one situation from one seed until the wanted game time has passed, starting the game again
 * whenever the monkey has quit it. Run owns what outlives a start, namely the data folder, the
 * diary and, online, the far side, and it turns a failure into a message with the diary's last
 * lines. Play loops over the sittings, each in its own Fresh.Run. Between them it carries the
 * clock, the time played and the books, the last as JSON text, so that a sitting works on objects
 * of its own.
 */
using System.Text.Json;

namespace Tests;

/// <summary>One monkey's time with the game, over as many starts as it takes.</summary>
static class Outing
{
    const int TailLines = 70;

    // Each start of the game costs seconds of real time, and memory for good.
    const int MostSittings = 12;

    /// <summary>Online the player has two, and one account on both.</summary>
    const int Computers = 2;

    /// <summary>With MONKEY_LOGS naming a folder, the whole log is left there.</summary>
    /// <param name="fault">One of <see cref="Faults"/>, planted when the map first stands.</param>
    public static Diary Run(Situation situation, int seed, double minutes, string? fault = null)
    {
        using var folder = new TempFolder();
        using var farSide = situation.IsOnline ? new FarSide(seed) : null;
        var diary = new Diary();
        try
        {
            Play(situation, seed, minutes * 60, diary, folder.Path, farSide, fault);
            return diary;
        }
        catch (Exception error)
        {
            // The tail is taken before the FAILED line is added, so the message does not tell the
            // error twice. The finally block then writes the log with that line in it.
            var tail = string.Join('\n', diary.Lines.TakeLast(TailLines));
            diary.Lines.Add($"FAILED {error}");
            throw new InvalidOperationException($"{situation.Name}, seed {seed}: {error.Message}\n{tail}", error);
        }
        finally
        {
            if (Environment.GetEnvironmentVariable("MONKEY_LOGS") is { } logs)
            {
                var tally = diary.Tally.Select(entry => $"TALLY {entry.Key} = {entry.Value}").Order();
                Directory.CreateDirectory(logs);
                string[] lines = [.. diary.Lines, .. diary.GameLog, .. tally];
                // The name holds only situation and seed, so a later run of the same pair replaces
                // the file.
                File.WriteAllLines(Path.Combine(logs, $"{situation.Name}-{seed}.log"), lines);
            }
        }
    }

    static void Play(
        Situation situation, int seed, double seconds, Diary diary, string dataFolder, FarSide? farSide, string? fault)
    {
        var played = 0.0;
        var clock = default(DateTimeOffset);
        var savedBooks = new string?[Computers];
        var accountBooks = JsonSerializer.Serialize(new AccountBooks());
        var computer = 0;
        for (var seeds = new Random(seed); played < seconds;)
        {
            // Drawn from a sequence of its own, so the seed of a sitting does not depend on how
            // many draws the earlier ones made.
            var sittingSeed = seeds.Next();
            // After the first sitting, about one start in three moves to the other computer. Each
            // has its own data folder and books, so on return it finds what it had left.
            if (farSide != null && played > 0 && sittingSeed % 3 == 0)
            {
                computer = (computer + 1) % Computers;
                farSide.OtherDevice.GoTo(computer);
            }

            Fresh.Run(host =>
            {
                var chance = new Random(sittingSeed);
                // The first sitting moves the host's clock on by whole days. Later ones start 0 to
                // 44 minutes after the last one ended, so time never runs backwards between
                // sittings.
                host.Clock.Now = played == 0
                    ? host.Clock.Now.AddDays(situation.DaysAfterWednesday)
                    : clock.AddMinutes(chance.Next(45));
                // A computer used for the first time has no kept books and goes through Begin.
                // That must follow the setting of the clock, from which NextLife is reckoned, and
                // come before host.Start, so that the game finds what was prepared.
                var books = savedBooks[computer] is { } kept ? JsonSerializer.Deserialize<Books>(kept)! : Begin(host, situation);
                books.Computer = computer;
                // The account is shared, so its latest books replace the copy kept with this
                // computer, which may date from before the other one played.
                books.Account = JsonSerializer.Deserialize<AccountBooks>(accountBooks)!;
                diary.SecondsBefore = played;
                diary.Count(played == 0 ? "start" : "restart", $"the game starts on computer {computer} at {host.Clock.Now:s}");
                using var weather = farSide == null ? null : new Weather(farSide, diary, chance.Next());
                var ledger = new Ledger(books, diary, weather);
                ledger.HearThanks();
                // The shortest sitting keeps the number of starts down. An hour gives 3600 / 12 =
                // 300 seconds, so the floor of 480 holds, while three hours give 900.
                var monkey = new Monkey(host, situation, diary, ledger, weather, chance)
                {
                    ShortestSitting = Math.Max(8 * 60, seconds / MostSittings),
                };
                if (situation.HasBadVideos)
                {
                    Zintra.Promotion.AdMobMediationHelper.Network = BadAds.Make(chance);
                }

                host.Start(new QuibBloomGame());
                ledger.HearUnaskedSaves();
                try
                {
                    while (diary.Seconds < seconds && !Application.IsQuitRequested)
                    {
                        // Cleared once planted, and since the variable lives outside the sittings,
                        // a restart does not plant it again.
                        if (fault != null && Sight.IsCalmMap)
                        {
                            Faults.Plant(fault);
                            fault = null;
                        }

                        monkey.Act();
                    }
                }
                catch (Exception) when (KeepGameLog(host, diary))
                {
                }

                played = diary.Seconds;
                clock = host.Clock.Now;
                savedBooks[computer] = JsonSerializer.Serialize(books);
                accountBooks = JsonSerializer.Serialize(books.Account);
            }, Path.Combine(dataFolder, $"{computer}"), sittingSeed);
        }
    }

    // Always false: the failure goes on its way.
    static bool KeepGameLog(HeadlessHost host, Diary diary)
    {
        // Called from an exception filter, so it runs before the stack unwinds, while the host is
        // still as the failure left it. It keeps the first line of each of the last 350 entries.
        diary.GameLog.AddRange(host.Log.TakeLast(5 * TailLines).Select(line => $"LOG {line.Text.Split('\n')[0]}"));
        return false;
    }

    static Books Begin(HeadlessHost host, Situation situation)
    {
        situation.Prepare();
        return new()
        {
            NextLevel = situation.Level,
            Coins = situation.Coins,
            Lives = situation.Lives,
            PostedLives = situation.PostedLives,
            PigCoins = situation.PigCoins,
            NextLife = host.Clock.Now.UtcDateTime.AddMinutes(HeartSystem.GainMinutes),
        };
    }
}
