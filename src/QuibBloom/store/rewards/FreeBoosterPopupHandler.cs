namespace QuibBloom;

/// <summary>Offers a booster for a video before a level. The caller draws it and starts the level with it.</summary>
[Template(Name)]
public sealed class FreeBoosterPopupHandler : Popup
{
    public const string Name = "FreeBoosterPopup";

    const string Zone = "ready";

    public enum Result
    {
        WATCH,
        CLOSE,
    }

    public static void Show(Action<Result?>? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public void OnClickWatch()
    {
        if (RewardVideoAd.CheckConnection())
        {
            RewardVideoAd.ShowVideo(Zone, FreeBooster.Instance.Draw, WhileOpen<bool>(isWatched =>
            {
                AnalyticsHelper.LogEvent("RewardAds", "FreeBooster", isWatched ? "Complete" : "Failed");

                // A step later the apology for a failure lies on top, and the level's start has to wait for it.
                After(0, () => Close(isWatched ? Result.WATCH : Result.CLOSE));
            }));
        }
    }

    public void OnClickNoThanks()
    {
        // Escape may follow the video's last tap at once, and what that has brought is not declined by it.
        if (PlayGift.ItemId != null)
        {
            Close(Result.WATCH);
        }
        else if (Close(Result.CLOSE))
        {
            FreeBooster.Instance.NoThanksCountToday++;
        }
    }

    public override void OnEscape() => OnClickNoThanks();

    protected override void Build() => Object.Add(new Panel("Free Booster", 11.6f)
    {
        Y = -0.8f,
        Children =
        {
            new Sprite("quib-wave") { Y = 7.95f, Width = 3.4f, Order = -1 },
            new Showcase(4.6f)
            {
                Y = 2.45f,
                Children =
                {
                    Floating(ItemId.Fire, new(-2.5f, -0.75f), 0.9f),
                    Floating(ItemId.Lightning, new(-1.95f, 1.1f), 1.1f),
                    Floating(ItemId.Firecracker, new(1.95f, 1.1f), 1.0f),
                    Floating(ItemId.Rainbow, new(2.5f, -0.75f), 1.2f),
                    new Sprite("gift") { Y = -0.35f, Width = 2.9f, Components = { new BboingAnimationForSprite { dur = 1.2f } } },
                },
            },
            new Label("Watch a video and start\nwith a surprise booster!", Lettering.Body) { Y = -0.9f, MaxWidth = 7.3f },
            new TextButton("Watch", ButtonColor.Orange, 5.8f, ButtonSize.Large)
            {
                Y = -2.8f,
                Icon = "icon-video",
                Clicked = OnClickWatch,
            },
            new TextButton("No thanks", ButtonColor.Blue, 3.8f, ButtonSize.Small) { Y = -4.4f, Clicked = OnClickNoThanks },
        },
    });

    static Sprite Floating(string itemId, Vector2 place, float seconds) => new(Prize.Of(itemId).CounterSprite)
    {
        Position = place,
        Width = 1.6f,
        Components = { new AnimateUpDown { duration = seconds } },
    };
}
