/*
 * Types, cuts, copies and pastes through the desktop and compares the field's text after each
 * stage, so every stage builds on the text and selection left by the one before.
 */
namespace Playtest;

/// <summary>Real keys and the system's clipboard, in a field that is put over the first screen.</summary>
static class TypingScript
{
    public static async Task Run(Player player)
    {
        var desktop = new Desktop();
        var field = new TextField(7.4f, "Say something", lines: 2);
        var escapes = 0;
        await player.Until(() => SystemDialog.IsAnyOpen || Scene.currentScene != null);
        var dialog = World.Keep(new SystemDialog("Typing", 8.9f) { Order = Layer.SystemDialogs + 10, Escaped = () => escapes++ });
        dialog.Panel.Rows.Add(field);
        await Frame.Delay(0.5);
        await player.Tap(field.Name);

        await desktop.Type("Crème 한글 😀");
        await Expect("Crème 한글 😀");
        // BackSpace must remove the whole emoji; the space typed next then follows the one already
        // there, hence two before the é.
        await desktop.Keys("BackSpace", "space");
        await desktop.Type("dead_acute", "e", result: "é");
        await Expect("Crème 한글  é");
        await desktop.Keys("Home", "shift+Right", "shift+Right", "shift+Right", "ctrl+x", "End", "ctrl+v");
        await Expect("me 한글  éCrè");
        await desktop.Keys("ctrl+a", "ctrl+c");
        await player.Picture("selected", after: 0.2);
        var copied = await Desktop.ReadClipboard();
        await player.Until(() => copied == field.Text, $"'{copied}' on the clipboard to be the field's text");

        await Desktop.FillClipboard("<u>ñ</u> 팀 👩‍👩‍👧🇰🇷");
        await desktop.Keys("ctrl+v");
        await Expect("<u>ñ</u> 팀 👩‍👩‍👧🇰🇷");
        await player.Picture("pasted");
        // Left steps over the flag, BackSpace takes the family and Delete the flag, each as one
        // character; the last two remove the space and 팀.
        await desktop.Keys("Left", "BackSpace", "Delete", "BackSpace", "BackSpace");
        await Expect("<u>ñ</u> ");

        // The first Escape only leaves the field. The count of 1 after the second proves that the
        // dialog did not get both.
        await desktop.Keys("Escape");
        await player.Until(() => !field.IsFocused);
        await desktop.Keys("Escape");
        await player.Until(() => escapes == 1);

        Task Expect(string text) => player.Until(() => field.Text == text, $"the field to read '{text}'");
    }
}
