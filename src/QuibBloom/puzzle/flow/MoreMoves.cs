/*
 * Sells extra moves through two buttons and hands out those won by a continue; both ways end in
 * Give. A click waits in PuzzleCtrl.WhenIdle until the last shot has settled, then ItemShop makes
 * the offer. Build it only after PuzzleCtrl.Begin, since the constructor reads the Stage, which
 * throws before that.
 */
using MoreBubbleType = QuibBloom.PlaySceneHandler.MoreBubbleType;

namespace QuibBloom;

/// <summary>Moves beyond the level's own: bought from the buttons that appear when few are left, or won by a continue.</summary>
internal sealed class MoreMoves
{
    readonly PlaySceneHandler scene;
    readonly PlayRun run;
    readonly PlayStage stage;
    /// <summary>
    /// What the buttons show now, so that they are revealed or hidden only on a change.
    /// </summary>
    bool isOffering;

    public MoreMoves(PlaySceneHandler scene, PlayRun run)
    {
        this.scene = scene;
        this.run = run;
        stage = scene.puzzleCtrl.Stage;
        var ctrl = scene.puzzleCtrl;
        stage.Boosters.MoreFive.Clicked = () => ctrl.WhenIdle(() => Sell("more5Bubbles", MoreBubbleType.Five));
        stage.Boosters.MoreThree.Clicked = () => ctrl.WhenIdle(() => Sell("more3Bubbles", MoreBubbleType.Three));
    }

    public void ShowOffers()
    {
        var isNeeded =
            stage.Shooter.Moves.Count is > 0 and <= MovesDisc.Few && run is { IsEdit: false, IsSolver: false, HasEnded: false };
        if (isNeeded != isOffering)
        {
            isOffering = isNeeded;
            BoosterBar.Reveal(stage.Boosters.MoreFive, isNeeded);
            // Asked once, as the offer opens; the answer holds until the offer closes.
            var offersVideo = isNeeded && !CommonTool.HasUsedCoin && RewardVideoAd.IsPossibleToShowVideo();
            BoosterBar.Reveal(stage.Boosters.MoreThree, offersVideo);
        }
    }

    public void Continue(bool byVideo)
    {
        // Give runs first, as an argument, so the moves are added before the continue is
        // announced.
        scene.RaiseContinue(byVideo, Give(byVideo ? MoreBubbleType.Three : MoreBubbleType.Five));
        if (byVideo)
        {
            ActionEventManager.AddValue("AEO_CONT", 1);
        }
    }

    void Sell(string shopItemId, MoreBubbleType type) => ItemShop.Offer(shopItemId, bought: () =>
    {
        Give(type);
        if (type == MoreBubbleType.Five)
        {
            scene.RaisePackBought();
        }
    });

    /// <summary>
    /// Call it while the shooter is not busy and the run has not ended, for AddMove ignores the
    /// count otherwise.
    /// </summary>
    int Give(MoreBubbleType type)
    {
        var moves = type == MoreBubbleType.Five ? 5 : 3;
        ZNSoundHelper.Play("plus_moves");
        scene.puzzleCtrl.AddMove(moves);
        stage.Falling.Sparks.Say($"+{moves}", stage.Shooter.Moves.Position + Vector2.UnitY, 1.1f, Palette.Forest);
        scene.RaiseMoreBubbles(type);
        return moves;
    }
}
