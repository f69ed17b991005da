/*
 * Draws a single calendar cell from the settings row of its day. The constructor fixes what
 * depends on the day alone, such as the item, amount and box; Init then shows the parts that
 * belong to a state and can be called again at any time. PlayStampAnim goes through Init to the
 * Got state and animates the stamp from there, with Thud at the moment of impact.
 */
using State = QuibBloom.DailyReward.State;

namespace QuibBloom;

/// <summary>One day on the calendar: a wrapped gift until it is taken, then what it held, under a stamp.</summary>
public sealed class DailyRewardDay : SceneObject
{
    public const string NormalBG = "bg_list_dailypopup_normal";
    public const string TodayBG = "bg_list_dailypopup_today";

    const float Height = 3.02f;
    const float NameY = 1.1f;
    const float GiftY = -0.28f;
    const float ItemWidth = 2.05f;
    const float StampDelay = 0.2f;
    const float StampSeconds = 0.5f;

    // The springing ease first reaches the paper after this share of its time.
    const float ImpactShare = 0.37f;

    static readonly ParticleStyle Splash = new("fx-petal", "fx-star", "fx-dot")
    {
        Speed = (4, 9),
        Size = (0.2f, 0.42f),
        Spin = (-300, 300),
        Drag = 4,
        Gravity = 4,
        Colors = [Palette.Red, Palette.Pink, Palette.Gold],
    };

    readonly Sprite bg = new(NormalBG);
    readonly Sprite curtain = new("calendar-veil");
    readonly Sprite itemSprite = new() { Position = new(-0.22f, GiftY + 0.2f), Width = ItemWidth, Height = ItemWidth };
    readonly Sprite box = new("gift") { Y = GiftY, Width = 1.85f };
    readonly Sprite miss = new("calendar-missed") { Position = new(0.55f, GiftY - 0.3f), Width = 1.6f };
    readonly SceneObject stamp = new("Stamp") { Rotation = 12, Children = { new Sprite("calendar-stamp") { Width = 1.2f } } };
    readonly Label dayText = new("", Lettering.Outlined(0.52f, Palette.Indigo)) { Y = NameY };
    readonly Label todayText = new("Today", Lettering.Outlined(0.52f, Palette.Rust)) { Y = NameY };
    readonly Label amount = new("", Lettering.Outlined(0.5f, Palette.Indigo)) { Position = new(-0.62f, -1), MaxWidth = 1.3f };
    readonly BboingAnimationForSprite wobble = new() { dur = 0.7f };
    readonly Emitter splash = new(Splash);

    public DailyRewardDay(int day, float width) : base($"Day {day}")
    {
        // Set before anything else, because Info looks up its row by this number.
        this.day = day;
        bg.Size = curtain.Size = new(width, Height);
        dayText.Text = $"Day{day:D}";
        stamp.Position = splash.Position = new(0.78f, GiftY - 0.52f);
        itemSprite.Image = Info?.spriteName;
        itemSprite.Zoom = Info?.spriteName is "heart_infinity" or "booster_rainbow" ? 0.72f : 0.8f;
        // A day without a row gets an empty text here and no item image.
        amount.Text = Info is { } gift ? Prize.Of(gift.itemId).ShortAmount(gift.count) : "";
        box.Components.Add(wobble);
        Children.Add([bg, itemSprite, curtain, amount, box, dayText, todayText, miss, splash, stamp]);
        if (Info is { isPurpleBox: true })
        {
            box.Image = "img_treasure_close_3";
            box.Width = 2.2f;
            // At 2.6 to each side these fit only the wide cell of the last day, which reaches
            // 4.425 from its centre; an ordinary cell reaches 1.425.
            Children.Add([Cheerer(-2.6f, 10), Cheerer(2.6f, -10)]);
        }
    }

    public int day { get; }

    public DailyRewardInfo? Info => DailyRewardSetting.Instance[day];

    /// <summary>
    /// Only the background counts, so figures and petals beyond its edge do not enlarge the cell.
    /// </summary>
    public override Rect Bounds => bg.Bounds;

    public void Init(State state, bool isToday)
    {
        // Running tweens are stopped first, or they would go on changing the zoom and alpha that
        // are reset below.
        this.KillTweens();
        Order = 0;
        Zoom = stamp.Zoom = stamp.Alpha = 1;
        Highlight(isToday);
        todayText.Active = wobble.Enabled = isToday;
        dayText.Active = !isToday;
        // The wrapped box stands for Unset alone. Got and Missable both reveal the item behind the
        // curtain, one with the stamp and the other with the missed mark.
        box.Active = state == State.Unset;
        itemSprite.Active = amount.Active = curtain.Active = state != State.Unset;
        miss.Active = state == State.Missable;
        stamp.Active = state == State.Got;
    }

    public void PlayStampAnim(Action? onStamp)
    {
        // Init would otherwise choose the caption anew; passing on its present state keeps "Today"
        // on a cell that had it, while Highlight(false) below takes away the background.
        Init(State.Got, isToday: todayText.Active);
        Order = 1;
        Highlight(false);
        stamp.Alpha = 0;
        stamp.Zoom = 3;
        // The impact comes at 0.2 + 0.5 * 0.37 = 0.385 seconds, just when the stamp is fully
        // opaque. The scaling springs on until 0.7, and onStamp, if there is one, follows the
        // sequence.
        new Sequence()
            .Insert(StampDelay, stamp.ScaleTo(1, StampSeconds).Ease(Ease.OutBack))
            .Insert(StampDelay, stamp.FadeTo(1, StampSeconds * ImpactShare))
            .CallAt(StampDelay + StampSeconds * ImpactShare, Thud)
            .Then(onStamp)
            .Target(this);
    }

    static Sprite Cheerer(float x, float tilt) => Babies.Cheering(new(x, GiftY), 1.7f, tilt, hop: 0.12f);

    void Highlight(bool isOn)
    {
        bg.Image = isOn ? TodayBG : NormalBG;
        // The caption may stay visible after the highlight goes, so its outline changes along with
        // the background.
        todayText.Style = todayText.Style with { OutlineColor = isOn ? Palette.Rust : Palette.Indigo };
    }

    void Thud()
    {
        ZNSoundHelper.Play("common_stamp");
        splash.Burst(22);
        this.PunchScale(-0.08f, 0.35f, 2);
    }
}
