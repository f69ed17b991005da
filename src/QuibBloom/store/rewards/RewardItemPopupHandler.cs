/*
 * Fills in the prize's name, picture and count from a Param, hides the item, count and button,
 * then lets a coroutine bring them back in steps. At its end the popup either closes by itself or
 * offers the claim button, whose first press reaches Claim through the base class. The wallet is
 * touched in Claim alone, and the landing in the counter leads on to closing.
 */
namespace QuibBloom;

/// <summary>Shows one item. It is either claimed into the wallet, or only shown because the caller puts it to use.</summary>
[Template(Name)]
public sealed class RewardItemPopupHandler : PrizePopup
{
    public const string Name = "RewardItemPopup";
    public const float StartDelay = 0.2f;

    const float GrowSeconds = 0.4f;
    const float ShowSeconds = 1;
    const int CoinsPerFlyer = 5;

    readonly PrizeBanner banner = new("") { Y = 5.3f };
    readonly PrizeLight light = new(12) { Y = 0.8f };
    readonly Sprite picture = new() { Width = 4.8f, Components = { new AnimateUpDown() } };
    readonly SceneObject item = new("Prize") { Y = 0.8f };
    readonly Label countText = new("", Lettering.Title with { Size = 1.3f }) { Y = -2.6f, MaxWidth = 8 };
    Param reward = new();
    Prize prize = null!;

    public static void Show(Param reward, Action? onClose = null, PopupOpening? via = null) => Open(Name, reward, onClose, via);

    public override void OnEnterPopup(object param)
    {
        base.OnEnterPopup(param);
        if (param is not Param given)
        {
            Debugger.Assert(false, "RewardItemPopup needs its parameter.");
            Close();
            return;
        }

        reward = given;
        prize = Prize.Of(given.itemId);
        banner.Text = prize.Name;
        picture.Image = prize.Picture;
        countText.Text = $"x{reward.count.Grouped()}";
        item.Active = false;
        countText.Active = false;
        // The base entry has just switched the button on, so this must come after it, or a claim
        // could be made before the prize has appeared.
        claimButton.Active = false;
        light.TurnOff();
        ZNSoundHelper.Play("common_treasure");
        StartRoutine(Present());
    }

    protected override void Build()
    {
        base.Build();
        item.Add(picture);
        claimButton.Y = -5;
        stage.Children.Add([light, item, banner, countText, claimButton]);
    }

    protected override void Claim()
    {
        // Hold reads the wallet for the number it shows, so it must run before Pay; otherwise the
        // counter would show the new total before the landing.
        counter.Hold(prize);
        Payout.Pay(prize.Id, reward.count);
        // Whole division: 23 coins send 4 flyers, with the item left standing as their source. 4
        // coins give 0, so the item is hidden and one icon flies instead. The full count is paid
        // either way.
        var coins = prize.Id == ItemId.Coin ? reward.count / CoinsPerFlyer : 0;
        countText.Active = false;
        item.Active = coins > 0;
        FlyAndClose(item, coins);
    }

    IEnumerator Present()
    {
        yield return Wait.Seconds(StartDelay);
        light.Flare();
        PopIn(item, GrowSeconds);
        PopIn(countText, GrowSeconds);
        yield return Wait.Seconds(GrowSeconds + ShowSeconds);
        if (reward.isAutoClose)
        {
            Close();
        }
        else
        {
            PopIn(claimButton);
        }
    }

    public sealed class Param
    {
        public string itemId = "";
        public int count;

        /// <summary>Closes by itself and pays nothing.</summary>
        public bool isAutoClose;
    }
}
