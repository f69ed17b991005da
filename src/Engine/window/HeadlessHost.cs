using System.Diagnostics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Runs the real engine with a virtual clock and mouse, as fast as the machine allows, and draws only when asked for a picture.
/// The engine's state is static, so there is one host for each process or load context.
/// </summary>
public sealed partial class HeadlessHost : IDisposable
{
    /// <summary>For what takes no time unless the machine is busy. It only ends a wait for what never comes.</summary>
    public const int PatienceSeconds = 120;

    static readonly TimeSpan StepLength = TimeSpan.FromTicks(TimeSpan.TicksPerSecond / Time.StepsPerSecond + 1);

    readonly List<(LogKind Kind, string Text)> log = [];
    readonly StillCamera camera = new();
    int errorsTaken;
    bool ended;

    /// <param name="dataFolder">Where saves are kept; without one, preferences live in memory only.</param>
    /// <param name="seed">Decides all chance of the run.</param>
    public HeadlessHost(string? dataFolder = null, int seed = 1)
    {
        Frame.ClaimThread();
        Time.Clock = Clock;
        Chance.Source = new Random(seed);
        Application.DataPath = dataFolder ?? Path.Combine(Path.GetTempPath(), $"headless-{Guid.NewGuid():N}");
        EngineLog.Output = null;
        EngineLog.LineWritten += Record;
        Preferences.Open(dataFolder == null ? null : Path.Combine(dataFolder, Preferences.FileName));
    }

    /// <summary>Starts at noon on a Wednesday with no holiday near.</summary>
    public VirtualClock Clock { get; } = new(new DateTimeOffset(2027, 3, 10, 12, 0, 0, TimeSpan.Zero));

    /// <summary>Every line written so far.</summary>
    public IReadOnlyList<(LogKind Kind, string Text)> Log
    {
        get
        {
            lock (log)
            {
                return [.. log];
            }
        }
    }

    /// <summary>Runs the load phases and wakes the first scene. The game's templates must be registered.</summary>
    public void Start(Game game, params string[] arguments)
    {
        Application.Arguments = arguments;
        Lifecycle.Describe(game);
        Lifecycle.Start(game);
    }

    public void Step(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            Clock.Advance(StepLength);
            Time.ShownFrames++;
            Lifecycle.Step();

            // What the disk has to say comes between two steps, so that virtual time does not race it.
            Preferences.Settle();
        }
    }

    /// <summary>Lets that many seconds of game time pass.</summary>
    public void Run(double seconds) => Step((int)Math.Ceiling(seconds * Time.StepsPerSecond - 1e-3));

    /// <summary>Steps until the condition holds; throws, saying what is on screen, when that takes longer in game time.</summary>
    public void Until(Func<bool> condition, double seconds = 30, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        for (var left = seconds * Time.StepsPerSecond; !condition(); left--)
        {
            if (left <= 0)
            {
                throw new TimeoutException($"Not within {seconds} s: {what}\n{Situation()}");
            }

            Step();
        }
    }

    /// <summary>
    /// Like <see cref="Until"/> with game time held to real time: for what depends on other threads or on sockets.
    /// </summary>
    public void UntilReal(
        Func<bool> condition,
        double seconds = PatienceSeconds,
        [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        var watch = Stopwatch.StartNew();
        while (!condition())
        {
            if (watch.Elapsed.TotalSeconds > seconds)
            {
                throw new TimeoutException($"Not within {seconds} real seconds: {what}\n{Situation()}");
            }

            Step();
            Thread.Sleep(StepLength);
        }
    }

    /// <summary>Steps until the task has ended, and throws what it threw.</summary>
    public void Await(Task task, double seconds = 30)
    {
        Until(() => task.IsCompleted, seconds);
        task.GetAwaiter().GetResult();
    }

    /// <inheritdoc cref="Await(Task, double)"/>
    public T Await<T>(Task<T> task, double seconds = 30)
    {
        Await((Task)task, seconds);
        return task.Result;
    }

    /// <summary>The error, assertion and exception lines written since the last call.</summary>
    public List<string> TakeErrors()
    {
        lock (log)
        {
            var errors = log.Skip(errorsTaken).Where(line => line.Kind is not (LogKind.Log or LogKind.Warning));
            List<string> texts = [.. errors.Select(line => line.Text)];
            errorsTaken = log.Count;
            return texts;
        }
    }

    public void Resize(int width, int height) => View.Resize(width, height);

    public void SetFocused(bool focused) => Application.SetFocused(focused);

    public void SetPaused(bool paused) => Application.SetPaused(paused);

    public void SetCovered(bool covered) => Application.SetCovered(covered);

    /// <summary>Clicks the window's X. False when the game has a question first.</summary>
    public bool CloseWindow() => Application.Close();

    /// <summary>The world as it would stand in the window now.</summary>
    public SKBitmap Picture()
    {
        using var image = camera.Take(World.Root);
        return SKBitmap.FromImage(image);
    }

    public void SavePicture(string file)
    {
        using var picture = Picture();
        using var stream = File.Create(file);
        picture.Encode(stream, SKEncodedImageFormat.Png, 100);
    }

    /// <summary>Ends the run as closing the window would.</summary>
    public void Dispose()
    {
        if (!ended)
        {
            ended = true;
            Lifecycle.End();
            camera.Dispose();
        }
    }

    void Record(string text, string stackTrace, LogKind kind)
    {
        lock (log)
        {
            log.Add((kind, stackTrace.Length == 0 ? text : $"{text}\n{stackTrace}"));
        }
    }

    string Situation() =>
        $"On screen: {string.Join(" | ", Screen.Texts)}\n"
        + $"Last lines:\n{string.Join('\n', Log.TakeLast(8).Select(line => line.Text))}";
}
