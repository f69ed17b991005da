namespace QuibBloom;

/// <summary>What the two popups for up to three rewards share: the row of prizes and their way into the counters.</summary>
public abstract class MultipleRewards : Popup
{
    const float StartScale = 0.8f;
    const float CloseDelay = 1;
    const float Stagger = 0.12f;

    static readonly (float[] X, float Scale)[] Layouts = [([0], 1), ([-2.1f, 2.1f], 0.9f), ([-3.2f, 0, 3.2f], 0.8f)];

    protected readonly PrizeLight light = new(13) { Y = 2 };
    protected readonly SceneObject row = new("Prizes") { Y = 2.4f, Order = 1 };

    readonly Slot[] slots = [new(), new(), new()];
    Contents contents = new();
    TopItemInfoOverlay? counters;
    bool isHandedOut = true;

    protected override bool SlidesAudibly => false;

    public override void OnLeavePopup()
    {
        if (counters != null)
        {
            counters = null;
            Scene.CloseOverlay(TopItemInfoOverlay.Name);
        }
    }

    protected override void Build()
    {
        row.Children.Add(slots);
        Object.Children.Add([light, row, new PrizeBanner("Rewards!") { Y = 5.9f }]);
    }

    /// <returns>False, and the popup closes, when there is nothing to show.</returns>
    protected bool Arrange(Contents? given)
    {
        if (given is not { rewards.Length: >= 1 and <= 3 })
        {
            Debugger.Assert(false, $"{Object.Name} needs a parameter with one to three rewards.");
            Close();
            return false;
        }

        contents = given;
        isHandedOut = false;
        light.TurnOff();
        Array.ForEach(slots, slot => slot.Active = false);
        foreach (var (slot, (itemId, count)) in slots.Zip(contents.rewards))
        {
            var prize = Prize.Of(itemId);
            slot.Picture.Image = prize.Picture;
            slot.Count.Text = prize.ShortAmount(count);
        }

        return true;
    }

    /// <summary>Pays at once. The counters are set up just before, so they show the old numbers until each landing.</summary>
    protected bool HandOut()
    {
        if (isHandedOut)
        {
            return false;
        }

        isHandedOut = true;
        var ids = Array.ConvertAll(contents.rewards, reward => reward.itemId);
        var overlay = Scene.ShowOverlay(TopItemInfoOverlay.Name, new TopItemInfoOverlay.Param { itemIds = ids });
        counters = overlay?.Get<TopItemInfoOverlay>();
        EngineLog.Guard(contents.getReward);
        Wallet.Save();
        return true;
    }

    protected void Reveal(float fromY)
    {
        ZNSoundHelper.Play("common_treasure");
        light.Flare();
        var (xs, scale) = Layouts[contents.rewards.Length - 1];
        for (var i = 0; i < xs.Length; i++)
        {
            slots[i].Active = true;
            slots[i].Position = new(0, fromY);
            slots[i].Zoom = 0;
            slots[i].ScaleTo(scale, 0.45f).Ease(Ease.OutBack).Delay(i * Stagger).Target(this);
            slots[i].MoveTo(new(xs[i], 0), 0.45f).Ease(Ease.OutBack).Delay(i * Stagger).Target(this);
        }
    }

    // One after another, since only one item can be in the air.
    protected void Fly(int index)
    {
        if (index == contents.rewards.Length || counters == null)
        {
            light.Fade();
            After(CloseDelay, () => Close());
            return;
        }

        var slot = slots[index];
        var itemId = contents.rewards[index].itemId;
        slot.Active = false;
        counters.ShowGetAnimation(itemId, (TopItemInfoOverlay.Type)index, slot, StartScale, WhileOpen(() =>
        {
            ZNSoundHelper.Play("common_getcoin");
            Fly(index + 1);
        }));
    }

    public class Contents
    {
        /// <summary>One to three. "heart" counts minutes of infinite lives.</summary>
        public (string itemId, int count)[] rewards = [];

        /// <summary>Pays the rewards and sets their mark; the popup itself pays nothing. Runs once, then is saved.</summary>
        public Action? getReward;
    }

    sealed class Slot : SceneObject
    {
        public readonly Sprite Picture = new() { Width = 3.7f };
        public readonly Label Count = new("", Lettering.Title with { Size = 1.1f }) { Y = -2.1f, MaxWidth = 3.6f };

        public Slot() => Children.Add([Picture, Count]);
    }
}
