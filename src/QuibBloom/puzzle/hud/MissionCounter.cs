/*
 * Keeps its own tally of the mission, taken from the Round once and then moved by Count and
 * Change, so the display can follow the animation instead of the Round. Count lets through only
 * the mission's bubbles; Change does the sum, swaps the number for a tick at zero and kicks the
 * spring that a Ticker turns into the icon's zoom.
 */
namespace QuibBloom;

/// <summary>How the mission stands: so many of so many, or the bubbles that are left to clear.</summary>
internal sealed class MissionCounter : SceneObject
{
    readonly Label number = new("", Lettering.Counter) { X = 0.27f, MaxWidth = 1.3f };
    readonly Sprite tick = new("icon-check") { Width = 0.8f, X = 0.27f, Active = false };
    readonly Func<BubbleType, bool> isTarget;
    /// <summary>
    /// Null for AllBurst, which shows only what is left.
    /// </summary>
    readonly int? total;
    Spring pulse = new(450, 16);
    int left;

    public MissionCounter(Round round)
    {
        isTarget = round.Mission.Targets();
        left = round.MissionLeft;
        total = round.Mission == Mission.AllBurst ? null : round.MissionTotal;
        Add(new Sprite("pill") { Width = 2.2f });
        Add(number);
        Add(tick);
        Icon = Add(new Sprite(IconOf(round.Mission)) { Width = 1.1f, Position = new(-0.95f, 0.03f) });
        Components.Add(new Ticker(() => Icon.Zoom = 1 + pulse.Step().X));
        Change(0);
    }

    public Sprite Icon { get; }

    /// <summary>A bubble came or went; only those of the mission count.</summary>
    public void Count(BubbleType type, int change)
    {
        if (isTarget(type))
        {
            Change(change);
        }
    }

    /// <summary>
    /// A negative change is progress: with a total of 5 and 5 left, -1 gives "1/5", while AllBurst
    /// goes from 12 to "11". A rise brings the number back and stills the pulse.
    /// </summary>
    public void Change(int change)
    {
        left += change;
        number.Text = total == null ? $"{left}" : $"{total - left}/{total}";
        number.Active = left > 0;
        tick.Active = left <= 0;
        pulse.Speed.X = change >= 0 ? 0 : total == null ? 3 : 11;
    }

    public static string IconOf(Mission mission) => mission switch
    {
        Mission.GetBaby => "baby",
        Mission.GetCarrot => "carrot",
        Mission.KillWolf => "wolf",
        _ => "icon_bubble-on",
    };
}
