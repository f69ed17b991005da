using System.Globalization;

namespace QuibBloom;

/// <summary>
/// Counts any label to a goal at an even pace. The one instance lives on the director, and a new count ends the last.
/// </summary>
public sealed class TextLabelEx : Component
{
    const string NUMBERS = "0123456789";

    Routine? routine;

    public static TextLabelEx? instance { get; private set; }

    /// <summary>The number made of the text's digits.</summary>
    public static int TrimToNumber(Label tm)
    {
        var digits = string.Concat(tm.Text.Where(NUMBERS.Contains));
        if (!int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out var number))
        {
            EngineLog.Error("Error : TrimToNumber");
        }

        return number;
    }

    public void IncreaseNumberWithAnimation(Label tm, int goal, float duration)
    {
        routine?.Stop();
        routine = StartRoutine(Count(tm, goal, duration));
    }

    protected override void Awake() => instance = this;

    static IEnumerator Count(Label label, int goal, float duration)
    {
        long start = TrimToNumber(label), distance = Math.Abs(goal - start), done = 0;
        for (var time = 0.0; done < distance && !label.IsDestroyed; time += Time.Delta)
        {
            // The first unit is counted at once.
            var due = duration > 0 ? (long)Math.Min(distance, 1 + time / duration * distance) : distance;
            if (due > done)
            {
                done = due;
                label.Text = ((int)(start + Math.Sign(goal - start) * done)).Grouped();
            }

            yield return null;
        }
    }
}
