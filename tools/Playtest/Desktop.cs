using System.Diagnostics;

namespace Playtest;

/// <summary>The mouse, the keyboard and the window frame, worked through the X server as a person's would be.</summary>
sealed class Desktop
{
    readonly Lazy<Task<string>> window =
        new(() => Run("search", "--sync", "--all", "--pid", $"{Environment.ProcessId}", "--name", Application.ProductName));

    /// <summary>Holds the button down for a moment, which is when the aim guide shows.</summary>
    public async Task Click(Vector2 world, Func<Task>? whileHeld = null)
    {
        var pixel = View.ToPixels(world);
        await Run("mousemove", "--window", await window.Value, $"{(int)pixel.X}", $"{(int)pixel.Y}", "mousedown", "1");
        await Frame.Until(() => Input.IsDown).WaitAsync(TimeSpan.FromSeconds(10));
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
        await Frame.Delay(0.15);
    }

    public async Task HoldRightButton(Func<bool> until)
    {
        await Run("mousemove", "--window", await window.Value, "20", "20", "mousedown", "3");
        await Frame.Until(until).WaitAsync(TimeSpan.FromSeconds(10));
        await Run("mouseup", "3");
    }

    public Task Escape() => Keys("Escape");

    /// <summary>Keys by their X names, such as "ctrl+a".</summary>
    public async Task Keys(params string[] keys) =>
        await Run(["windowfocus", await window.Value, "key", "--delay", "60", .. keys]);

    // A sign that the layout lacks is lent a key for a moment, and the game must have read it before that is taken back.
    public async Task Type(string text) => await Run("windowfocus", await window.Value, "type", "--delay", "400", text);

    public static Task<string> ReadClipboard() => RunProgram("xclip", ["-selection", "clipboard", "-out"]);

    public static async Task FillClipboard(string text)
    {
        // xclip stays behind to serve the text, and must not keep our output open meanwhile.
        await RunProgram("sh", ["-c", "printf %s \"$0\" | xclip -selection clipboard >/dev/null 2>&1", text]);
        await Frame.Delay(0.3);
    }

    public async Task Resize(int width, int height) => await Run("windowsize", await window.Value, $"{width}", $"{height}");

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
