/*
 * Covers text entry from the bare draft up to fields on a screen, and the labels that draw the
 * text. TextDraft is tested alone for deleting and limits; the field tests send keys, clicks and
 * composed text through the host and compare text, selection and reported events. The keyboard
 * belongs to one focused field at a time, which is why focus comes first in these tests. The last
 * tests check the order of right-to-left signs and the room that labels take.
 */
namespace Tests;

public class TextFieldTests
{
    /// <summary>
    /// Each sample is one visible character made of several code units: a letter with a combining
    /// accent, a syllable from three parts, a joined family and a flag.
    /// </summary>
    [Theory]
    [InlineData("e\u0301")]
    [InlineData("\u1112\u1161\u11ab")]
    [InlineData("👩‍👩‍👧")]
    [InlineData("🇰🇷")]
    public void ACharacterIsNeverSplitByDeletingOrByTheLimit(string character)
    {
        var draft = new TextDraft { Text = $"a{character}{character}" };
        draft.Delete(-1);
        Assert.Equal($"a{character}", draft.Text);

        // The limit leaves room for all but one unit of another character, so the insert must be
        // refused whole. For the accented letter the text has 3 units, the limit is 4 and 5 would
        // be needed. The final "a" also proves that no part of it got in.
        draft.Limit = draft.Text.Length + character.Length - 1;
        draft.Insert(character);
        draft.MoveTo(1);
        draft.Delete(1);
        Assert.Equal("a", draft.Text);
    }

    [Fact]
    public void KeysAndMouseEditAsInAnyOtherProgram() => Fresh.Run(host =>
    {
        var field = World.Add(new TextField(9, "Name"));
        var label = field.GetAll<Label>().Last();
        (Action Do, string Text, string Selection)[] steps =
        [
            (() => host.Type("lost"), "", ""),
            (() => host.Click("Name"), "", ""),
            (() => host.Type("<u>fine day"), "<u>fine day", ""),
            (() => host.Type(Key.Control, Key.Shift, Key.Left), "<u>fine day", "day"),
            (() => host.Type(Key.Control, Key.X), "<u>fine ", ""),
            (() => host.Type(Key.Home), "<u>fine ", ""),
            (() => host.Type(Key.Control, Key.V), "day<u>fine ", ""),

            // Between the two letters of a ligature, and behind what would be a tag.
            (() => host.Drag(Place(3), Place(7)), "day<u>fine ", "<u>f"),
            (() => host.Type(" w"), "day wine ", ""),
            (() => Array.ForEach([5, 5], index => host.Click(Place(index))), "day wine ", "wine"),
            (() => host.Type(Key.Right), "day wine ", ""),
            (() => host.Type(Key.Control, Key.Backspace), "day  ", ""),
            (() => host.Type(Key.Control, Key.A), "day  ", "day  "),
            (() => Paste("two\r\nlines\0"), "two lines", ""),
            (() => (field.Limit, field.Filter) = (12, char.IsDigit), "two lines", ""),
            (() => Paste("1a2b34"), "two lines123", ""),
        ];
        // Each step starts from the text, caret and clipboard that the step before left, so none
        // can be moved or dropped alone. For example, the word cut by Control+X is the one that
        // Control+V puts in front after Home.
        foreach (var (step, text, selection) in steps)
        {
            step();
            Assert.Equal((text, selection), (field.Text, field.Selection));
        }

        // Caret places are local to the label, while the host points in world coordinates.
        Vector2 Place(int index) => label.ToWorld(label.CaretPlace(index));

        // Line breaks arrive as one space and control characters are dropped. The later limit and
        // filter leave existing text alone: "two lines" has 9 characters, so 12 leaves room for
        // three of the four pasted digits.
        void Paste(string text)
        {
            Application.Clipboard = text;
            host.Type(Key.Control, Key.V);
        }
    });

    [Fact]
    public void OneFieldHasTheKeyboardAndEscapeLeavesItFirst() => Fresh.Run(host =>
    {
        List<string> heard = [];
        Input.BackPressed += () => heard.Add("back");
        Keyboard.Pressed += stroke => heard.Add($"{stroke.Key}");
        var first = World.Add(new TextField(6, "First") { Y = 2, Ended = text => heard.Add($"ended {text}") });
        var second = World.Add(new TextField(6) { Submitted = text => heard.Add($"sent {text}") });

        host.Click(first);
        using (host.Hold(Key.S))
        {
            // While a field has the focus, a held key is hidden from the game. The first escape
            // ends the editing and uncovers the key; only the next one counts as going back.
            Assert.False(Keyboard.IsHeld(Key.S));
            host.Escape();
            Assert.True(Keyboard.IsHeld(Key.S));
        }

        host.Escape();
        host.Click(first);
        host.Compose("하");
        // The second composition replaces the first, and leaving the field keeps it as typed text.
        host.Compose("한");
        host.Click(second);
        host.Type("hi\n");
        host.Type(Key.F1);
        Assert.Equal(["ended ", "back", "ended 한", "sent hi", "F1"], heard);

        // A covered field hears nothing, and one that goes away neither reports nor keeps the keys.
        heard.Clear();
        second.Focus();
        // Tab passes the focus from the second field to the first, which holds it under the cover
        // without taking the typed text.
        host.Type(Key.Tab);
        var cover = World.Add(new Backdrop());
        host.Type("x\n");
        host.Escape();
        cover.Destroy();
        Assert.Equal((true, "한"), (first.IsFocused, first.Text));
        first.Active = false;
        host.Escape();
        Assert.Equal(["back", "back"], heard);
    });

    [Fact]
    public void TheCaretStaysInSightAndWalksTheWrappedLines() => Fresh.Run(host =>
    {
        foreach (var lines in new[] { 1, 2 })
        {
            var field = World.Add(new TextField(5, lines: lines));
            field.Focus();
            host.Type(new string('w', 60));
            // Sixty letters overflow the field, so it has to scroll to the caret at both ends of
            // the text.
            Assert.True(field.WorldBounds.Contains(Keyboard.Focus!.Caret!.Value.Center));
            host.Type(Key.Control, Key.Home);
            Assert.True(field.WorldBounds.Contains(Keyboard.Focus.Caret.Value.Center));
        }

        // The loop ends on the field of two lines, where Enter breaks the line. Up from the empty
        // last line therefore reaches "ab".
        var notes = (TextField)Keyboard.Focus!;
        notes.Text = "";
        host.Type("long line\nab\n");
        Array.ForEach([Key.Up, Key.End], key => host.Type(key));
        host.Type("!");
        Assert.Equal("long line\nab!\n", notes.Text);
    });

    [Theory]
    [InlineData("אב גד!", "!דג בא")]
    [InlineData("אב 12:34 גד", "דג 12:34 בא")]
    [InlineData("אב xy גד", "דג xy בא")]
    [InlineData("אב is in!", "בא is in!")]
    [InlineData("دور ١٢", "١٢ رود")]
    [InlineData("\u202Exy z אב", "xy z בא")]
    public void RightToLeftTextStandsAsItIsRead(string text, string fromTheLeft) => Fresh.Run(_ =>
    {
        var label = Label.Plain(text, Lettering.Body, 9);
        // Sorting by caret place gives the signs as seen from the left. A right-to-left sign has
        // its caret on its right edge, so the small shift decides the order when it shares that
        // edge with its neighbour. Spaces and the direction override are left out.
        var seen = text.Index().Where(sign => sign.Item > ' ' && sign.Item != '\u202E')
            .OrderBy(sign => label.CaretPlace(sign.Index).X + (sign.Item is >= 'א' and <= 'ي' or '!' ? -0.01f : 0.01f));
        Assert.Equal(fromTheLeft.Replace(" ", ""), string.Concat(seen.Select(sign => sign.Item)));
    });

    [Fact]
    public void ForeignTextKeepsItsSizeAndItsRoom() => Fresh.Run(host =>
    {
        string[] texts =
            [new('W', 300), "a\nb\nc\nd", "\n\n\n", "<size=900%>big", "😀👩‍👩‍👧❤️ \ud83d \u0007 مرحبا بالعالم", "한글 日本語 ไทย"];
        var lineHeight = Lettering.Body.Size * Lettering.Body.LineHeight;
        foreach (var (text, lines) in texts.SelectMany(text => new[] { (text, 1), (text, 2) }))
        {
            var label = World.Add(Label.Plain(text, Lettering.Body, 2, lines));
            Assert.InRange(label.Bounds.Width, 0, 2);
            Assert.Equal(lines * lineHeight, label.Bounds.Height, 0.001);
        }

        // Drawing the labels must get through the lone surrogate and the control character too.
        host.Picture().Dispose();
        Assert.Equal((true, false), (Fonts.CanDraw("é 한 م ש 😀\n"), Fonts.CanDraw("ሀ")));
    });
}
