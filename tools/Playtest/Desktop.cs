using System.Diagnostics;

namespace Playtest;

/// <summary>
/// The mouse, the keyboard and the window frame, worked through the X server as a person's would be. Each call returns when the
/// game has heard it, however busy the machine is.
/// </summary>
sealed class Desktop
{
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    /// <summary>What has not come by then may be lost.</summary>
    const double SecondsToCome = 10;

    static int closesUnderWay;
    static bool hasHeardClose;

    readonly Lazy<Task<string>> window =
        new(() => Run("search", "--sync", "--all", "--pid", $"{Environment.ProcessId}", "--name", Application.ProductName));

    // Before all listeners of the game's own, so it hears of every close.
    static Desktop() => Application.Closing += HearClose;

    /// <summary>Holds the button down for a moment, which is when the aim guide shows.</summary>
    public async Task Click(Vector2 world, Func<Task>? whileHeld = null)
    {
        await Press("1", View.ToPixels(world), () => Input.IsDown);
        await (whileHeld?.Invoke() ?? Task.CompletedTask);
        await Frame.Delay(0.08);
        await Run("mouseup", "1");
        await Frame.Until(() => !Input.IsDown).WaitAsync(Patience);
    }

    /// <summary>A click of either button, while a key is down if one is named.</summary>
    public async Task ClickHolding(string? key, Vector2 world, bool isRight)
    {
        var pixel = View.ToPixels(world);
        var id = await window.Value;
        string[] Switch(string way) => key == null ? [] : [way, key];
        await Run([
            "windowfocus", id, "mousemove", "--window", id, $"{(int)pixel.X}", $"{(int)pixel.Y}",
            .. Switch("keydown"), "click", isRight ? "3" : "1", .. Switch("keyup"),
        ]);
        await UntilHeard();
    }

    public async Task HoldRightButton(Func<bool> until)
    {
        await Press("3", new(20), () => Input.IsSecondaryDown);
        await Frame.Until(until).WaitAsync(Patience);
        await Run("mouseup", "3");
    }

    /// <summary>The window comes to the front, as from the task bar. A window manager that is still starting cannot do it.</summary>
    public async Task Activate()
    {
        var id = await window.Value;
        var isDone = false;
        await Insist(
            async delay =>
            {
                isDone = await Task.Run(() => TryProgram("timeout", ["10", "xdotool", "windowactivate", "--sync", id]) != null);
                await Frame.DelayReal(isDone ? 0 : delay / 1000.0);
            },
            () => isDone);
    }

    /// <summary>The X of its frame. The key goes to the window manager, which may miss it.</summary>
    public async Task Close()
    {
        hasHeardClose = false;
        await Insist(
            async _ =>
            {
                await Activate();
                closesUnderWay++;
                await Run("key", "alt+F4");
                await Within(SecondsToCome, () => hasHeardClose);
            },
            () => hasHeardClose);
    }

    /// <summary>No step of the game runs in between, so one program does it all.</summary>
    public async Task MinimiseWhileAiming(Vector2 world)
    {
        const string script = """
            xdotool mousemove --window $0 $1 $2 mousedown 1; sleep 0.5
            xdotool windowminimize $0; sleep 1
            xdotool mouseup 1; sleep 0.5
            until timeout 10 xdotool windowactivate --sync $0; do sleep 0.5; done
            """;
        var pixel = View.ToPixels(world);
        await RunProgram("sh", ["-c", script, await window.Value, $"{(int)pixel.X}", $"{(int)pixel.Y}"]);
    }

    public Task Escape() => Keys("Escape");

    /// <summary>Keys by their X names, such as "ctrl+a".</summary>
    public Task Keys(params string[] keys) => Strike("key", 60, keys);

    /// <summary>Into the field that has the focus.</summary>
    public async Task Type(string text)
    {
        foreach (var sign in text.EnumerateRunes())
        {
            var before = Typed;
            await Insist(delay => Strike("type", delay, $"{sign}"), () => Typed != before);
        }
    }

    /// <summary>An accent's own key, and the letter that gets it.</summary>
    public async Task Type(string accentKey, string letter, string result)
    {
        var goal = Typed + result;
        await Insist(
            async delay =>
            {
                await Strike("key", delay, accentKey, letter);
                await (Typed == goal ? Task.CompletedTask : Keys("BackSpace"));
            },
            () => Typed == goal);
    }

    public static Task<string> ReadClipboard() => RunProgram("xclip", ["-selection", "clipboard", "-out"]);

    public static async Task FillClipboard(string text)
    {
        // xclip stays behind to serve the text, and must not keep our output open meanwhile.
        await RunProgram("sh", ["-c", "printf %s \"$0\" | xclip -selection clipboard >/dev/null 2>&1", text]);
        while (await ReadClipboard() != text)
        {
            await Frame.Next();
        }
    }

    public async Task Resize(int width, int height) => await Run("windowsize", await window.Value, $"{width}", $"{height}");

    static string? Typed => (Keyboard.Focus as TextField)?.Text;

    // A stroke that was thought lost may come after the one that took its place, and would close the game over its question.
    static bool HearClose()
    {
        var isTwin = hasHeardClose && closesUnderWay > 0;
        closesUnderWay = Math.Max(closesUnderWay - 1, 0);
        hasHeardClose = true;
        return isTwin;
    }

    // A sign that the layout lacks is lent a key for a moment. A game that looks at the stroke only later finds nothing on it.
    static async Task Insist(Func<int, Task> strike, Func<bool> hasCome)
    {
        var watch = Stopwatch.StartNew();
        for (var delay = 100; !hasCome(); delay = Math.Min(delay * 2, 10_000))
        {
            await (watch.Elapsed < Patience ? strike(delay) : throw new TimeoutException("The game does not hear it."));
        }
    }

    static async Task<bool> Within(double seconds, Func<bool> condition)
    {
        for (var watch = Stopwatch.StartNew(); !condition() && watch.Elapsed.TotalSeconds < seconds;)
        {
            await Frame.Next();
        }

        return condition();
    }

    async Task Press(string button, Vector2 pixel, Func<bool> isDown)
    {
        await Run("mousemove", "--window", await window.Value, $"{(int)pixel.X}", $"{(int)pixel.Y}", "mousedown", button);
        while (!await HasCome(isDown))
        {
            await Run("mouseup", button, "mousedown", button);
        }
    }

    async Task Strike(string way, int delay, params string[] strokes)
    {
        await Run(["windowfocus", await window.Value, way, "--delay", $"{delay}", .. strokes]);
        await UntilHeard();
    }

    // False when it is lost, and not only late: then a later key comes before it.
    async Task<bool> HasCome(Func<bool> condition)
    {
        if (await Within(SecondsToCome, condition))
        {
            return true;
        }

        await Run("windowfocus", await window.Value);
        await UntilHeard();
        return condition();
    }

    // Events come in their order, so when this key has arrived, all before it have.
    async Task UntilHeard()
    {
        await Insist(_ => Shift("keydown", isHeld: true), () => Keyboard.IsHeld(Key.Shift));
        await Insist(_ => Shift("keyup", isHeld: false), () => !Keyboard.IsHeld(Key.Shift));

        async Task Shift(string way, bool isHeld)
        {
            await Run(way, "shift");
            await Within(SecondsToCome, () => Keyboard.IsHeld(Key.Shift) == isHeld);
        }
    }

    static Task<string> Run(params string[] arguments) => RunProgram("xdotool", arguments);

    static Task<string> RunProgram(string program, string[] arguments) => Task.Run(() => TryProgram(program, arguments)
        ?? throw new InvalidOperationException($"{program} {string.Join(' ', arguments)} failed."));

    /// <summary>Its output, or null when it fails.</summary>
    static string? TryProgram(string program, string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true })!;
        var output = process.StandardOutput.ReadToEnd().Trim();
        process.WaitForExit();
        return process.ExitCode == 0 ? output : null;
    }
}
