/*
 * Shows what leaving the level would cost and closes with STAY, RETRY or QUIT. OnEnterPopup
 * subscribes NameLoss to the static HeartSystem.OnChange and calls it once itself for the first
 * picture. OnLeavePopup takes the subscription back; without that the event would go on calling a
 * popup that has been left. NameLoss asks RunStakes afresh each time, so nothing about the stakes
 * is stored here.
 */
namespace QuibBloom;

/// <summary>Asks before leaving a level that would cost a life, the season challenge's won levels or something paid.</summary>
[Template(Name)]
public sealed class ExitPopupHandler : Popup
{
    public const string Name = "ExitPopup";
    public const string Question = "Leave level?";

    readonly Sprite lostLife = new("heart-broken") { Position = new(1.5f, 0.75f), Components = { new HeartBeatLoop() } };
    readonly Sprite christmasChallenge = new("bdg_challenge") { Position = new(1.5f, 0.8f), Width = 1.7f };
    readonly Sprite spending = new() { Y = 0.6f, Width = 1.6f };
    readonly Label message = new("", Lettering.Body) { Y = -1.15f, MaxWidth = 7.2f, MaxHeight = 2.1f, Wraps = true };
    readonly TextButton stay = new("Stay", ButtonColor.Green, 3.5f) { Position = new(1.9f, -2.85f) };
    readonly TextButton retry = new("Retry", ButtonColor.Blue, 3.5f) { Position = new(1.9f, -2.85f) };

    public enum EXIT_RESULT
    {
        STAY,
        RETRY,
        QUIT,
    }

    public static void Show(Action<EXIT_RESULT?>? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        // Stay and Retry sit at the same spot, so only one of them may be active at a time.
        stay.Active = true;
        retry.Active = false;
        HeartSystem.OnChange += NameLoss;
        NameLoss(HeartSystem.ChangeType.JustRefresh);
    }

    public override void OnLeavePopup() => HeartSystem.OnChange -= NameLoss;

    // Lives may fill while it stands.
    void NameLoss(HeartSystem.ChangeType change)
    {
        var stakes = RunStakes.Of(PlaySceneHandler.Current?.puzzleCtrl);
        spending.Active = stakes.Spending != null;
        // The last booster used stands for the spending only if no coins were spent. Coins, or an
        // empty list of boosters, give the coin picture.
        spending.Image = stakes.SpentBoosters is [.., var last] && stakes.SpentCoins == 0
            ? ItemGainAnimation.SpriteOf(last)
            : "store-coins-2";
        christmasChallenge.Active = stakes.WonLevels > 0;
        // The heart and the challenge badge share nearly the same spot, so won levels at stake
        // hide the heart. The heart also steps in when nothing was spent, so at least one of the
        // three pictures is always active.
        lostLife.Active = !christmasChallenge.Active && (stakes.HasLife || !spending.Active);
        // Makes room at 2.9 beside a picture at 1.5, and moves in to 1.9 when it stands alone.
        spending.X = christmasChallenge.Active || lostLife.Active ? 2.9f : 1.9f;
        message.Text = stakes.ExitWarning;
    }

    public void OnClickClose() => Close(EXIT_RESULT.STAY);

    public void OnClickOk() => Close(EXIT_RESULT.QUIT);

    /// <summary>
    /// Escape counts as Leave, while the panel's close button counts as Stay.
    /// </summary>
    public override void OnEscape() => Close(EXIT_RESULT.QUIT);

    /// <summary>
    /// With endless lives or at least one left this closes at once. At zero it offers hearts first
    /// and retries only on BUY; any other result, null included, leaves this popup open.
    /// </summary>
    public void OnClickRetry()
    {
        if (HeartSystem.IsInfiniteOn || HeartSystem.CurrentCount > 0)
        {
            Close(EXIT_RESULT.RETRY);
            return;
        }

        HeartPopupHandler.Show(WhileOpen<HeartPopupHandler.Result?>(result =>
        {
            if (result is HeartPopupHandler.Result.BUY)
            {
                Close(EXIT_RESULT.RETRY);
            }
        }));
    }

    protected override void Build()
    {
        stay.Clicked = OnClickClose;
        retry.Clicked = OnClickRetry;
        Object.Add(new Panel(Question, 8.4f, OnClickClose)
        {
            Children =
            {
                new Sprite("leave-door") { Position = new(0.1f, 1.55f) },
                new Sprite("quib-sad") { Position = new(-1.75f, 1), Width = 2.3f },
                lostLife,
                christmasChallenge,
                spending,
                message,
                new TextButton("Leave", ButtonColor.Pink, 3.5f) { Position = new(-1.9f, -2.85f), Clicked = OnClickOk },
                stay,
                retry,
            },
        });
    }
}
