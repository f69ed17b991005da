/*
 * Builds the gate's sprites once and lets Show refill them from a plan, so one gate can serve
 * different units in turn.
 */
namespace QuibBloom;

/// <summary>The gate into an episode, with its number and its name.</summary>
sealed class EpisodeGate : Sprite
{
    /// <summary>What it covers of its unit.</summary>
    public static readonly Rect Area = new(-2.5f, 0, 2.5f, 5.2f);

    static readonly TextStyle Lettered = Lettering.OnBanner with { Size = 0.47f, ArchRadius = 12 };

    readonly Label number = new("", Lettering.Heading with { Size = 0.66f }) { Y = 1.1f, MaxWidth = 0.9f };
    readonly Sprite banner = new() { Y = 0.18f, Width = 4.7f };
    readonly Label title = new("", Lettered) { Y = 0.17f, MaxWidth = 3.3f };

    public EpisodeGate()
    {
        Y = 3;
        Zoom = 1.1f;
        banner.Add(title);
        Children.Add([banner, number]);
    }

    public void Show(UnitPlan plan)
    {
        Art = plan.Kit.Gate;
        // Slots count from 0, so slot 0 shows as 1.
        number.Text = $"{plan.Slot + 1}";
        banner.Image = plan.Kit.Banner;
        title.Text = plan.Name;
        // Starts from Lettered again, not from the current style, so only the outline differs
        // between units.
        title.Style = Lettered with { OutlineColor = plan.Kit.BannerOutline };
    }
}
