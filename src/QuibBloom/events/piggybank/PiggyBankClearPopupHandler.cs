/*
 * Replays a gain that is already saved, so skipping or closing early costs the player nothing.
 * OnEnterPopup hands the amounts to Play, which resets the stage and builds one timeline: the gain
 * text rises, DropCoins feeds the pig, the plate counts up, and Leave shrinks the stage and
 * closes. A tap can close it sooner, once EnableTapToSkip is set. A pig that was full beforehand
 * lets the coins bounce off, and its count does not move.
 */
namespace QuibBloom;

/// <summary>After a clear: the level's coins drop into the pig. They have been in the bank since the last shot.</summary>
[Template(Name)]
public sealed class PiggyBankClearPopupHandler : Popup
{
    public const string Name = "PiggyBankClearPopup";

    const string Full = "FULL";
    const float GainY = 5.4f;
    const float FirstCoinAt = 1;
    const float CoinGap = 0.1f;
    const float CountSeconds = 0.4f;

    readonly SceneObject stage = new("Stage");
    readonly PrizeLight pangEffect = new(13);
    readonly Pig pig = new() { Y = -3.2f };
    readonly SavedCoins plate = new() { Y = -4.6f };
    readonly Label getCoinCountText = new("", Lettering.Outlined(1.2f, Palette.Rust)) { X = 0.65f };
    readonly Label tapToSkipText = new("Tap to skip", Lettering.Counter) { Y = -7 };
    readonly TouchArea tapToSkipCollider = new(new(View.Width)) { Name = "Skip", CoversWindow = true };

    public bool EnableTapToSkip
    {
        get => tapToSkipCollider.Active;
        set
        {
            tapToSkipCollider.Active = value;
            // Stops a fade still running, which would otherwise bring the hint back after it was
            // hidden.
            tapToSkipText.KillTweens();
            tapToSkipText.Alpha = 0;
            if (value)
            {
                tapToSkipText.FadeTo(1, 0.2f);
            }
        }
    }

    protected override bool SlidesAudibly => false;

    public static void Show(Param param, Action? onClose = null, PopupOpening? via = null) => Open(Name, param, onClose, via);

    public override void OnEnterPopup(object param)
    {
        if (param is not Param clear)
        {
            Debugger.Assert(false, "PiggyBankClearPopup needs its parameter.");
            Close();
            return;
        }

        getCoinCountText.Text = $"+{clear.gain:D}";
        // The number of falling coins follows the stars, not the gain: one, three or seven. The
        // real amount is only in the text.
        Play(clear.coinsBefore, coins: clear.starCount switch { 1 => 1, 2 => 3, _ => 7 });
    }

    public void OnClickTapToSkip()
    {
        ZNSoundHelper.Play("common_button");
        EnableTapToSkip = false;
        Close();
    }

    protected override void Build()
    {
        tapToSkipCollider.Clicked = OnClickTapToSkip;
        stage.Children.Add([pangEffect, pig, plate, getCoinCountText]);
        Object.Children.Add([stage, tapToSkipText, tapToSkipCollider]);
    }

    void Play(int before, int coins)
    {
        // Judged by the count before the level, so the level that fills the pig still drops its
        // coins in. With 390 saved and a gain of 15 the text says +15, while the plate stops at
        // 400, where SavedCoinCount is clamped.
        var hasRoom = before < PiggyBank.MaxCoinCount;
        EnableTapToSkip = false;
        // Leave shrinks the stage to zero, so it has to be restored for the next opening.
        stage.Zoom = 1;
        pangEffect.TurnOff();
        pig.Show(before);
        plate.Counter.Text = hasRoom ? $"{before:D}" : Full;
        getCoinCountText.Alpha = 0;
        getCoinCountText.Y = GainY - 0.5f;
        // The text's rise ends at 1.9 seconds, which is also when the last of seven coins lands
        // and skipping is allowed. The wait then puts Leave at 3.1.
        var seq = new Sequence()
            .CallAt(0.3f, () => DropCoins(coins, hasRoom))
            .Insert(0.3f, getCoinCountText.MoveYTo(GainY, 0.3f))
            .Insert(0.3f, getCoinCountText.FadeTo(1, 0.3f))
            .Insert(0.9f, getCoinCountText.MoveYTo(GainY + 1, 1))
            .Insert(0.9f, getCoinCountText.FadeTo(0, 0.66f))
            .CallAt(1.9f, () => EnableTapToSkip = true)
            .Wait(1.2f)
            .Then(Leave)
            .Target(this);
        if (hasRoom)
        {
            // Starts as the first coin lands: DropCoins runs at 0.3 and FirstCoinAt adds 1. The
            // level in the window and the number on the plate take equally long, so they agree.
            seq.Insert(1.3f, Tween.Value(before, PiggyBank.SavedCoinCount, CountSeconds, pig.Fill));
            seq.CallAt(1.3f, () => plate.Counter.ShowFromCurrent(PiggyBank.SavedCoinCount, CountSeconds, WhileOpen(CheerIfFull)));
        }
    }

    void DropCoins(int count, bool hasRoom)
    {
        pig.Feed(count, FirstCoinAt, CoinGap, hasRoom);
        if (!hasRoom)
        {
            After(FirstCoinAt, () => ZNSoundHelper.Play("piggyfull"));
            After(FirstCoinAt + 0.5f, () => ZNSoundHelper.Play("piggyfull2"));
            return;
        }

        // One sound per coin, at the same moments at which Feed lets them land.
        for (var i = 0; i < count; i++)
        {
            After(FirstCoinAt + i * CoinGap, () => ZNSoundHelper.Play("common_getcoin"));
        }
    }

    /// <summary>
    /// Reached only when there was room before, so the cheer marks the level that filled the pig
    /// and not the ones after it.
    /// </summary>
    void CheerIfFull()
    {
        if (PiggyBank.IsFull())
        {
            plate.Counter.Text = Full;
            ZNSoundHelper.Play("common_treasure");
            pangEffect.Flare();
        }
    }

    void Leave()
    {
        // A tap while the stage shrinks would close the popup a second time.
        EnableTapToSkip = false;
        new Sequence()
            .Append(stage.ScaleTo(1.3f, 0.1f).Ease(Ease.OutSine))
            .Insert(0.2f, stage.ScaleTo(0, 0.2f))
            .Then(() => Close())
            .Target(this);
    }

    public sealed class Param
    {
        public int starCount;
        public bool isHardLevel;
        public int coinsBefore;
        /// <summary>
        /// The level's full worth; added to coinsBefore it can exceed MaxCoinCount.
        /// </summary>
        public int gain;
    }
}
