namespace Tests;

// What a video pays.
sealed partial class Ledger
{
    const int CoinsPerVideo = 10;
    const int CoinVideosPerDay = 2;

    string? videoOver;
    string? askedOver;
    DateOnly askedOn;
    bool wasAway;
    bool hearsVideos;

    public void SeeMinimise() => wasAway = true;

    /// <summary>Who then gives a video up seems to have watched it for long enough.</summary>
    public void SeeSleep(TimeSpan time) => wasAway |= time.TotalSeconds > 30;

    // A video whose end is lost while the game is in the background counts as watched, unless it is given up on first.
    void HearVideos()
    {
        hearsVideos = true;
        AdManager.Instance.OnPrevShow += type =>
        {
            askedOver = type == AdManager.AdType.VIDEO ? Scene.currentPopup?.Name : null;
            askedOn = DateOnly.FromDateTime(Now);
            wasAway = false;
        };
        AdManager.Instance.OnClosed += _ =>
        {
            if (wasAway && !Scene.IsPopupOpen(RewardADFailPopupHandler.Name))
            {
                videoOver ??= askedOver;
            }
        };
    }

    void SeeVideo()
    {
        if (!hearsVideos)
        {
            HearVideos();
        }

        // It pays as it ends, while its last picture still waits for a tap.
        if (Sight.Dialog is { Name: nameof(VideoCard) } card && card.Find(VideoCard.CloseName) is not { ActiveInHierarchy: true })
        {
            videoOver ??= Scene.currentPopup?.Name;
            askedOver = null;
            return;
        }

        books.IsBoosterKept |= videoOver is "ReadyPopup" or "FailPopup" or "FreeBoosterPopup";
        if (videoOver == "HeartPopup")
        {
            AddLives(1, "video");
        }
        else if (videoOver == "PiggyBankPopup")
        {
            BreakPig(CoinsForPigVideo);
        }
        else if (videoOver == "MetaRewardPopup")
        {
            // It counts for the day that offered it, also when it ends on another.
            if ((books.CoinVideos[askedOn] = books.CoinVideos.GetValueOrDefault(askedOn) + 1) <= CoinVideosPerDay)
            {
                AddCoins(CoinsPerVideo, "video");
            }
        }
        else if (videoOver == "DailyPopup")
        {
            SeeCalendarVideo();
        }
        else if (videoOver == "DailySpinPopup")
        {
            SeeBonusSpinPaid();
        }

        videoOver = null;
    }
}
