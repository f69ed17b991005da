/*
 * Leads the player from the continue offer to one of two callbacks: continued, or gaveUp.
 * Declining brings up a bundle if one is available; buying it opens the offer again, closing it
 * gives up. The run's Tries and Continues carry the state from one offer to the next.
 */
using static QuibBloom.ContinuePopupHandler;

namespace QuibBloom;

/// <summary>Out of moves: the offer to go on, and behind it the bundle for those who decline.</summary>
internal sealed class OutOfMoves(PlayRun run, Action<bool> continued, Action gaveUp)
{
    public const string HadContinueKey = "HadContinue";

    /// <summary>Up to this level the price never rises, and a video helps only once.</summary>
    const int LastGentleLevel = 20;

    /// <summary>For developers: the next offer is the free first one again.</summary>
    public static bool RepeatsFirst { get; set; }

    /// <summary>
    /// The first match sets tryKind. Beyond the gentle levels, 0 tries give TRY_1, 1 gives TRY_2,
    /// and 2 or more give TRY_3_OR_MORE.
    /// </summary>
    public void Open()
    {
        var isGentle = !run.IsEvent && run.Number <= LastGentleLevel;
        var param = new Param
        {
            isWolfLevel = run.Round.Mission == Mission.KillWolf,
            isHardLevel = run.Level.isHardLevel,
            tryKind = RepeatsFirst || !Preferences.HasKey(HadContinueKey) ? TryKind.TRY_FIRST
                : isGentle || run.Tries == 0 ? TryKind.TRY_1
                : run.Tries == 1 ? TryKind.TRY_2
                : TryKind.TRY_3_OR_MORE,
            disableVideo = isGentle && run.Continues > 0,
        };
        // Both marks of a first offer are changed only now, because the param above has just been
        // chosen by them.
        RepeatsFirst = false;
        Preferences.SetInt(HadContinueKey, 1);
        Preferences.Save();
        ContinuePopupHandler.Show(param, Answer, via: PlayExits.Ask);
    }

    /// <summary>
    /// Closing the popup without an answer gives null and ends in gaveUp, as does STOP when no
    /// bundle is available.
    /// </summary>
    void Answer(RESULT? result)
    {
        if (result is RESULT.ADD_THREE_MOVE or RESULT.ADD_FIVE_MOVE)
        {
            // The two part ways after a bundle: it sets Tries back to 0, but Continues stays, so a
            // gentle level's video remains disabled.
            run.Continues++;
            run.Tries++;
            continued(result is RESULT.ADD_THREE_MOVE);
        }
        else if (result is RESULT.STOP && DontGiveUp.Instance.IsAvailable(out var id))
        {
            BundlePopupHandler.Show(BundlePopupInfoList.Instance[id], bought => AnswerBundle(id, bought), via: PlayExits.Ask);
        }
        else
        {
            gaveUp();
        }
    }

    void AnswerBundle(string id, BundlePopupHandler.Result? result)
    {
        var now = DeviceTimeController.Instance.Now;
        if (result is BundlePopupHandler.Result.BUY)
        {
            DontGiveUp.Instance.LastPurchaseSuccessDate = now;
            DontGiveUp.Instance.IsSecondBundleTiming = id == DontGiveUp.FirstBundle;
            // Must precede Open, which reads it to choose the tryKind.
            run.Tries = 0;
            Open();
        }
        else
        {
            DontGiveUp.Instance.LastCloseDate = now;
            DontGiveUp.Instance.IsSecondBundleTiming = false;
            gaveUp();
        }
    }
}
