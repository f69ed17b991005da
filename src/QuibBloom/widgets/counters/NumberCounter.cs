using System.Globalization;

namespace QuibBloom;

/// <summary>A label that shows one whole number and counts to the next.</summary>
public sealed class NumberCounter(TextStyle style) : Label("0", style)
{
    Tween? counting;

    public bool onThousandSep = true;

    public string Specifier => onThousandSep ? "N0" : "D";

    /// <summary>What the text says now; 0 when that is no number.</summary>
    public int CurrentNumber =>
        int.TryParse(Text, NumberStyles.Integer | NumberStyles.AllowThousands, Amounts.Culture, out var number) ? number : 0;

    /// <param name="callback">
    /// Never runs inside this call. It is dropped when the counter is hidden or a later count cuts in.
    /// </param>
    public void Show(int from, int to, float dur = 0, Action? callback = null)
    {
        counting?.Kill();
        if (ActiveInHierarchy && dur != 0 && from != to)
        {
            counting = Tween.Count(from, to, dur, Write).Ease(Ease.OutSine).Target(this).Then(callback);
            return;
        }

        Write(to);
        if (ActiveInHierarchy && callback != null)
        {
            TaskManager.DoSecondsAfter(callback, dur);
        }
    }

    /// <inheritdoc cref="Show"/>
    public void ShowFromCurrent(int to, float dur = 0, Action? callback = null) => Show(CurrentNumber, to, dur, callback);

    void Write(int number)
    {
        Span<char> written = stackalloc char[32];
        number.TryFormat(written, out var length, Specifier, Amounts.Culture);
        if (!written[..length].SequenceEqual(Text))
        {
            Text = new string(written[..length]);
        }
    }
}
