namespace QuibBloom;

/// <summary>
/// The counter that drops in at the top of the screen to catch a prize. The prize is paid before it flies, so the counter
/// keeps what was held at <see cref="Note"/> until the landing.
/// </summary>
public sealed class PrizeCounter : Anchor
{
    const float ShownY = -1.15f;
    const float SlideSeconds = 0.25f;
    const float HeartScale = 0.36f;

    readonly SceneObject holder = new("Holder") { Zoom = 1.15f, Active = false };
    readonly TopCounter items = new();
    readonly HeartInfo lives = new();
    Prize prize = Prize.Of(ItemId.Coin);

    public PrizeCounter() : base(0, 1)
    {
        Offset = new(0, ShownY);
        Add(holder).Children.Add([items, lives]);
    }

    /// <summary>Notes the holding and drops in.</summary>
    /// <inheritdoc cref="Note"/>
    public void Hold(Prize prize, int paidAlready = 0)
    {
        Note(prize, paidAlready);
        SlideIn();
    }

    /// <summary>Notes the holding, for a prize that is paid long before it is shown. Nothing is to be seen yet.</summary>
    /// <param name="prize">What it will catch.</param>
    /// <param name="paidAlready">How much of the holding is this very prize.</param>
    public void Note(Prize prize, int paidAlready = 0)
    {
        this.prize = prize;
        items.Active = !prize.IsMinutes;
        lives.Active = prize.IsMinutes;
        holder.KillTweens();
        holder.Active = true;
        holder.Y = -2 * ShownY;
        if (prize.IsMinutes)
        {
            lives.Freeze();
        }
        else
        {
            items.Init(prize.Id, prize.CounterSprite);
            items.counter.Show(0, Wallet.GetItemCount(prize.Id) - paidAlready);
        }
    }

    public void Hide() => holder.Active = false;

    public void SlideIn() => holder.MoveYTo(0, SlideSeconds).Ease(Ease.OutBack);

    public void SlideOut() => holder.MoveYTo(-2 * ShownY, SlideSeconds).Ease(Ease.InBack).Then(Hide);

    /// <param name="from">Where the prize stands.</param>
    /// <param name="onLanded">Always runs, at once if something else is in the air.</param>
    /// <param name="coins">Above 0, a shower of so many coins flies in place of one icon.</param>
    /// <param name="streams">The shower stands for hundreds.</param>
    public void Catch(SceneObject from, Action onLanded, int coins = 0, bool streams = false)
    {
        var target = prize.IsMinutes ? lives.animTarget : items.IconSpriteTfm;
        var (startScale, endScale) = prize.IsMinutes ? (0.8f, HeartScale) : (1.3f, 0.5f);
        var flies = coins > 0
            ? CoinAnimation.Show(from, target, coins, Land, streams)
            : ItemGainAnimation.Show(prize.Id, from, target, Land, startScale, endScale, Ease.InOutSine);
        if (!flies)
        {
            Land();
        }

        void Land()
        {
            if (!IsDestroyed)
            {
                lives.Thaw();
                items.Refresh();
                items.Shine();
                holder.PunchScale(0.15f, 0.35f, 2);
            }

            onLanded();
        }
    }
}
