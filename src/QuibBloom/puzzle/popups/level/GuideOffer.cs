namespace QuibBloom;

/// <summary>Offers to start the level with the guide booster, in return for a video.</summary>
public sealed class GuideOffer : Sprite
{
    /// <summary>What it adds to a panel's height, its gap included.</summary>
    public const float Room = 2.15f;

    const int FirstLevel = 9;

    public GuideOffer() : base("bg_description")
    {
        Size = new(7.5f, 2);
        Caption = new Label("Super guide\n<size=72%>for this level", Lettering.Body) { X = -0.52f, MaxWidth = 2.6f };
        Button = new TextButton("Free", ButtonColor.Blue, 2.6f) { Name = "GuideVideo", Icon = "icon-video", X = 2.25f };
        var firefly = new Sprite("booster_super-guide")
        {
            Zoom = 0.8f,
            Components = { new AnimateUpDown { offset = new(0, 0.08f), duration = 0.7f } },
        };
        Children.Add([new Sprite("slot") { X = -2.78f, Children = { firefly } }, Caption, Button]);
    }

    public Label Caption { get; }

    public TextButton Button { get; }

    public static bool IsDue(Data.Level level) =>
        level.levelNumber + 1 >= FirstLevel && AdManager.Instance.IsPossibleToShowVideo();

    /// <param name="place">Where the economy log says the booster was earned.</param>
    /// <param name="onEarned">Runs only when the video was watched to its end.</param>
    public static void Watch(string zone, string place, Action onEarned)
    {
        if (!RewardVideoAd.CheckConnection())
        {
            return;
        }

        AnalyticsHelper.LogEvent("RewardAds", "Continue", "Impression");
        RewardVideoAd.ShowVideo(zone, pay: () => PlayGift.Keep(ItemId.SuperGuide), watched =>
        {
            if (watched)
            {
                BrimwellLogger.InventoryLog(BrimwellStatus.EARN_AD, place, ItemId.SuperGuide, 1);
                onEarned();
            }
        });
    }
}
