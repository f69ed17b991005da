using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>A text being edited. The caret only ever stands between what a reader takes for whole characters.</summary>
public sealed class TextDraft
{
    string text = "";
    int[] stops = [0];

    /// <summary>Setting it puts the caret at the end; neither limit nor filter applies.</summary>
    public string Text
    {
        get => text;
        set => Set(Clean(value), int.MaxValue);
    }

    /// <summary>The greatest <see cref="string.Length"/> that typing and pasting may reach.</summary>
    public int Limit { get; set; } = int.MaxValue;

    /// <summary>Which characters may be typed or pasted.</summary>
    public Func<char, bool>? Filter { get; set; }

    /// <summary>Without this a pasted line break becomes a space.</summary>
    public bool HasLines { get; init; }

    public int Caret { get; private set; }

    /// <summary>The selection's other end; at the caret when nothing is selected.</summary>
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);
    public int End => Math.Max(Caret, Anchor);
    public string Selection => text[Start..End];

    /// <summary>Every place where the caret may stand, rising.</summary>
    public IReadOnlyList<int> Stops => stops;

    public void MoveTo(int index, bool selecting = false)
    {
        Caret = stops[StopFrom(index)];
        Anchor = selecting ? Anchor : Caret;
    }

    public void SelectAll() => (Anchor, Caret) = (0, text.Length);

    public void SelectWord()
    {
        var stop = StopFrom(Caret);
        Anchor = stops[Skip(stop, -1, overSpaces: false)];
        Caret = stops[Skip(stop, 1, overSpaces: false)];
    }

    /// <summary>The place one character or word before (-1) or after (1) the caret.</summary>
    public int Beside(int direction, bool byWord)
    {
        var stop = StopFrom(Caret);
        return byWord
            ? stops[Skip(Skip(stop, direction, overSpaces: true), direction, overSpaces: false)]
            : stops[Math.Clamp(stop + direction, 0, stops.Length - 1)];
    }

    /// <summary>Puts as much as is allowed in the selection's place. When nothing is, the selection stays.</summary>
    public void Insert(string typed)
    {
        var room = Limit - (text.Length - (End - Start));
        var taken = new StringBuilder();
        for (var characters = StringInfo.GetTextElementEnumerator(Clean(typed)); characters.MoveNext();)
        {
            var character = characters.GetTextElement();
            if (Filter != null && !character.All(Filter))
            {
                continue;
            }

            if (taken.Length + character.Length > room)
            {
                break;
            }

            taken.Append(character);
        }

        if (taken.Length > 0)
        {
            Replace(taken.ToString());
        }
    }

    /// <summary>Removes the selection, or else what lies before (-1) or after (1) the caret.</summary>
    public void Delete(int direction = 0, bool byWord = false)
    {
        if (Start == End && direction != 0)
        {
            MoveTo(Beside(direction, byWord), selecting: true);
        }

        Replace("");
    }

    void Replace(string selection) => Set(text[..Start] + selection + text[End..], Start + selection.Length);

    void Set(string next, int caret)
    {
        text = next;
        stops = [.. StringInfo.ParseCombiningCharacters(text), text.Length];
        MoveTo(caret);
    }

    string Clean(string raw) => string.Concat(
        raw.ReplaceLineEndings(HasLines ? "\n" : " ").Replace('\t', ' ').Where(c => c == '\n' || !char.IsControl(c)));

    int StopFrom(int index)
    {
        var found = Array.BinarySearch(stops, index);
        return found >= 0 ? found : Math.Min(~found, stops.Length - 1);
    }

    int Skip(int stop, int direction, bool overSpaces)
    {
        for (var next = stop + direction; next >= 0 && next < stops.Length; next += direction)
        {
            if (char.IsWhiteSpace(text[stops[Math.Min(stop, next)]]) != overSpaces)
            {
                break;
            }

            stop = next;
        }

        return stop;
    }
}
