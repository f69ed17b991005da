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

    public async Task Escape() => await Run("windowfocus", await window.Value, "key", "Escape");

    public async Task Resize(int width, int height) => await Run("windowsize", await window.Value, $"{width}", $"{height}");

    static Task<string> Run(params string[] arguments) => Task.Run(() =>
    {
        using var process = Process.Start(new ProcessStartInfo("xdotool", arguments) { RedirectStandardOutput = true })!;
        var output = process.StandardOutput.ReadToEnd().Trim();
        process.WaitForExit();
        return process.ExitCode == 0
            ? output
            : throw new InvalidOperationException($"xdotool {string.Join(' ', arguments)} failed.");
    });
}
