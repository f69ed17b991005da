namespace QuibBloom;

/// <summary>Lifts its object clear of the advert banner while that shows. Put it on a child of an <see cref="Anchor"/>.</summary>
public sealed class SpriteBannerAnchor : Component
{
    static readonly List<SpriteBannerAnchor> started = [];

    Vector2 originPos;

    static SpriteBannerAnchor() => View.Changed += RefreshBanners;

    public static bool IsBannerActive
    {
        get;
        set
        {
            field = value;
            RefreshBanners();
        }
    }

    public static void RefreshBanners() => started.ForEach(anchor => anchor.SetBottomPosition());

    public static float GetBannerSize() => QuibBannerAnchor.BannerHeight;

    public void SetBottomPosition() => Object.Position = originPos + new Vector2(0, IsBannerActive ? GetBannerSize() : 0);

    protected override void Start()
    {
        originPos = Object.Position;
        SetBottomPosition();
        started.Add(this);
    }

    protected override void OnDestroy() => started.Remove(this);
}
