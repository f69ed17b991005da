namespace QuibBloom;

/// <summary>A treasure box that opens on one prize. It pays exactly once, at the latest when it is closed from outside.</summary>
[Template(Name)]
public sealed class RewardBoxPopupHandler : PrizePopup
{
    public const string Name = "RewardBoxPopup";
    public const string QuibsGiftTitle = "Title_quibsgift";
    public const string DefaultTitle = "freebooster_reward_title";
    public const string defaultBoxClosed = "freebooster_reward_treasurebox_cl";
    public const string defaultBoxOpened = "freebooster_reward_treasurebox_op";
    public const string purpleBoxClosed = "daily_reward_treasurebox_close";
    public const string purpleBoxOpened = "daily_reward_treasurebox_op";

    const float PrizeY = 2.75f;
    const float BoxY = -3.7f;
    const float RiseSeconds = 0.5f;
    const float ButtonAt = 1;

    readonly PrizeBanner banner = new("") { Y = 6.2f };
    readonly PrizeLight light = new(13) { Y = 2 };
    readonly TreasureBox box = new() { Y = BoxY };
    readonly Sprite picture = new() { Width = 4.2f, Components = { new AnimateUpDown() } };
    readonly SceneObject item = new("Prize");
    readonly Label itemInfoText = new("", Lettering.OnPicture with { Size = 0.9f }) { Y = -4.9f, MaxWidth = 9 };
    readonly Label episodeClearMessage = new($"{Lettering.Stress}Episode cleared!", Lettering.OnPicture) { Y = -5.85f };
    Param? unpaid;
    Prize prize = null!;

    public enum BoxType
    {
        Default,
        Purple,
    }

    public static void Show(Param reward, Action? onClose = null, PopupOpening? via = null) => Open(Name, reward, onClose, via);

    public override void OnEnterPopup(object param)
    {
        base.OnEnterPopup(param);
        if (param is not Param reward)
        {
            Debugger.Assert(false, "RewardBoxPopup needs its parameter.");
            Close();
            return;
        }

        prize = Prize.Of(reward.itemId);
        unpaid = reward;
        picture.Image = prize.Picture;
        banner.Text = TitleOf(reward.titleSpriteNameAlias ?? DefaultTitle);
        itemInfoText.Text = prize.IsMinutes ? $"{prize.Name} {reward.count:D}m" : $"{prize.Name} x{reward.count.Grouped()}";
        episodeClearMessage.Active = reward.isEpisodeClear;
        claimButton.Y = reward.isEpisodeClear ? -7.4f : -6.7f;
        item.Active = false;
        item.Y = BoxY + 2;
        itemInfoText.Active = false;
        claimButton.Active = false;
        light.TurnOff();
        box.Shut([reward.itemId], reward.boxType, reward.boxState);
        box.Open();
        After(TreasureBox.OpenSeconds, Reveal);
        After(ButtonAt, Offer);
    }

    public override void OnLeavePopup()
    {
        // Callers mark the box as taken when it closes, however that came about.
        Pay();
        base.OnLeavePopup();
    }

    public override void OnEscape() => OnClickClaim();

    protected override void Build()
    {
        base.Build();
        item.Add(picture);
        stage.Children.Add([light, box, item, banner, itemInfoText, episodeClearMessage, claimButton]);
    }

    protected override void Claim()
    {
        counter.Hold(prize, unpaid is { isGranted: true } ? unpaid.count : 0);
        Pay();
        Tweens.KillOf(this);
        item.Active = false;
        item.Zoom = 1;
        itemInfoText.Active = true;
        itemInfoText.Zoom = 1;
        light.Fade();
        FlyAndClose(item);
    }

    static string TitleOf(string alias) => alias switch
    {
        QuibsGiftTitle => "Quib's Gift",
        _ => "Reward!",
    };

    void Reveal()
    {
        ZNSoundHelper.Play("common_treasure");
        if (!IsClaimed)
        {
            light.Flare();
            PopIn(item, RiseSeconds);
            item.MoveYTo(PrizeY, RiseSeconds).Ease(Ease.OutBack).Target(this);
        }
    }

    void Offer()
    {
        if (!IsClaimed)
        {
            PopIn(itemInfoText);
            PopIn(claimButton);
        }
    }

    void Pay()
    {
        if (Interlocked.Exchange(ref unpaid, null) is { } reward)
        {
            EngineLog.Guard(reward.onClaim);
            if (!reward.isGranted)
            {
                Payout.Pay(prize.Id, reward.count);
            }
        }
    }

    public sealed class Param
    {
        public string itemId = "";

        /// <summary>Minutes, for infinite lives.</summary>
        public int count;

        /// <summary>Chooses the title; null is the plain one.</summary>
        public string? titleSpriteNameAlias;

        public bool isEpisodeClear;
        public BoxType boxType;

        /// <summary>An episode's box opens in the colour that it has on the map, whatever the type.</summary>
        public string? boxState;

        /// <summary>Sets the caller's "claimed" mark in the step that pays, so that neither is saved without the other.</summary>
        public Action? onClaim;

        /// <summary>The caller had to pay when the prize was earned; the box only presents it.</summary>
        public bool isGranted;
    }
}
