namespace Tests;

// What a video pays.
sealed partial class Ledger
{
    const int CoinsPerVideo = 10;
    const int CoinVideosPerDay = 2;
    const int WatchedEnoughSeconds = 30;

    string? videoOver;
    string? askedOver;
    DateOnly askedOn;
    double askedAt;
    bool wasMinimised;
    bool hearsVideos;

    public void SeeMinimise() => wasMinimised = true;

    // A video whose end is lost while the game is in the background counts as watched, unless it is given up on first. So does
    // one that ends without a word long after it began, however the machine has slept meanwhile.
    void HearVideos()
    {
        hearsVideos = true;
        AdManager.Instance.OnPrevShow += type =>
        {
            askedOver = type == AdManager.AdType.VIDEO ? Scene.currentPopup?.Name : null;
            askedOn = DateOnly.FromDateTime(Now);
            askedAt = Time.RealSinceStart;
            wasMinimised = false;
        };
        AdManager.Instance.OnClosed += _ =>
        {
            var seemsWatched = wasMinimised || Time.RealSinceStart - askedAt >= WatchedEnoughSeconds;
            if (seemsWatched && !Scene.IsPopupOpen(RewardADFailPopupHandler.Name))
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
        if (Sight.Video is { } card && card.Find(VideoCard.CloseName) is not { ActiveInHierarchy: true })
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
