/*
 * Shows the seconds left on a dial and tells its caller when they have run out. It has no timer of
 * its own: Restart sets it to ten, and it moves only when Advance is called, so the caller pauses
 * it by not calling.
 */
using System.Globalization;

namespace QuibBloom;

/// <summary>A dial that counts ten seconds down. It ticks, and beats harder and redder towards the end.</summary>
public sealed class ContinueClock : Sprite
{
    const int Seconds = 10;
    const int UrgentFrom = 3;
    const float BeatSeconds = 0.35f;

    static readonly Color Calm = Palette.Ink;
    static readonly Color Urgent = Palette.Red;

    readonly Sprite fill = new("dial-fill");
    readonly Label number = new("", new(0.95f, Calm)) { MaxWidth = 1.1f };
    double time;
    int shown;

    public ContinueClock() : base("dial") => Children.Add([fill, number]);

    public void Restart()
    {
        time = 0;
        fill.Sweep = 1;
        // A beat may have been under way and left the dial enlarged.
        Zoom = 1;
        Write(Seconds);
    }

    /// <returns>Whether the time is up.</returns>
    public bool Advance(float seconds)
    {
        time += seconds;
        fill.Sweep = Math.Max(1 - (float)time / Seconds, 0);
        // Whole seconds passed are cut off, so 10 stays until a full second is over: 0.9 gives 10,
        // 1.0 gives 9, and the urgent look starts at 7.0. A step that jumps several numbers writes
        // and ticks once, and past eleven seconds the negative value is ignored.
        var left = Seconds - (int)time;
        if (left >= 0 && left != shown)
        {
            Write(left);
            ZNSoundHelper.Play("continue_tick");
            this.ScaleTo(1, BeatSeconds).From(new(left <= UrgentFrom ? 1.2f : 1.07f));
        }

        // Strictly greater, so the time is not yet up at exactly 10, where the dial already reads
        // 0.
        return time > Seconds;
    }

    void Write(int left)
    {
        shown = left;
        number.Text = left.ToString(CultureInfo.InvariantCulture);
        number.Style = number.Style with { Fill = left <= UrgentFrom ? Urgent : Calm };
        fill.Tint = left <= UrgentFrom ? Palette.Coral : Color.White;
    }
}
