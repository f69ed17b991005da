using System.Diagnostics;

namespace Playtest;

/// <summary>
/// The mouse, the keyboard and the window frame, worked through the X server as a person's would be. Each call returns when the
/// game has heard it, however busy the machine is.
/// </summary>
sealed class Desktop
{
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    readonly Lazy<Task<string>> window =
        new(() => Run("search", "--sync", "--all", "--pid", $"{Environment.ProcessId}", "--name", Application.ProductName));

    /// <summary>Holds the button down for a moment, which is when the aim guide shows.</summary>
    public async Task Click(Vector2 world, Func<Task>? whileHeld = null)
    {
        var pixel = View.ToPixels(world);
        await Run("mousemove", "--window", await window.Value, $"{(int)pixel.X}", $"{(int)pixel.Y}", "mousedown", "1");
        await Frame.Until(() => Input.IsDown).WaitAsync(Patience);
        await (whileHeld?.Invoke() ?? Frame.Delay(0.08));
        await Run("mouseup", "1");
        await Frame.Until(() => !Input.IsDown);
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
        await Run("mousemove", "--window", await window.Value, "20", "20", "mousedown", "3");
        await Frame.Until(until).WaitAsync(Patience);
        await Run("mouseup", "3");
    }

    /// <summary>The window comes to the front, as from the task bar.</summary>
    public async Task Activate() => await Run("windowactivate", "--sync", await window.Value);

    /// <summary>The X of its frame.</summary>
    public async Task Close() => await Run("windowactivate", "--sync", await window.Value, "key", "alt+F4");

    /// <summary>No step of the game runs in between, so one program does it all.</summary>
    public async Task MinimiseWhileAiming(Vector2 world)
    {
        const string script = """
            xdotool mousemove --window $0 $1 $2 mousedown 1; sleep 0.5
            xdotool windowminimize $0; sleep 1
            xdotool mouseup 1; sleep 0.5
            xdotool windowactivate --sync $0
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

    // A sign that the layout lacks is lent a key for a moment. A game that looks at the stroke only later finds nothing on it.
    static async Task Insist(Func<int, Task> strike, Func<bool> hasCome)
    {
        for (var delay = 100; !hasCome(); delay *= 2)
        {
            await (delay < 10_000 ? strike(delay) : throw new TimeoutException("The keyboard does not get through."));
        }
    }

    async Task Strike(string way, int delay, params string[] strokes)
    {
        await Run(["windowfocus", await window.Value, way, "--delay", $"{delay}", .. strokes]);
        await UntilHeard();
    }

    // Events come in their order, so when this key has arrived, all before it have.
    async Task UntilHeard()
    {
        await Run("keydown", "shift");
        await Frame.Until(() => Keyboard.IsHeld(Key.Shift)).WaitAsync(Patience);
        await Run("keyup", "shift");
        await Frame.Until(() => !Keyboard.IsHeld(Key.Shift)).WaitAsync(Patience);
    }

    static Task<string> Run(params string[] arguments) => RunProgram("xdotool", arguments);

    static Task<string> RunProgram(string program, string[] arguments) => Task.Run(() =>
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true })!;
        var output = process.StandardOutput.ReadToEnd().Trim();
        process.WaitForExit();
        return process.ExitCode == 0
            ? output
            : throw new InvalidOperationException($"{program} {string.Join(' ', arguments)} failed.");
    });
}
