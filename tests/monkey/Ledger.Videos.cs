namespace Tests;

// What a video pays.
sealed partial class Ledger
{
    const int CoinsPerVideo = 10;
    const int CoinVideosPerDay = 2;

    string? videoOver;
    string? askedOver;
    bool wasAway;
    bool hearsVideos;

    public void SeeMinimise() => wasAway = true;

    // A video whose end is lost while the game is in the background counts as watched, unless it is given up on first.
    void HearVideos()
    {
        hearsVideos = true;
        AdManager.Instance.OnPrevShow += type =>
        {
            askedOver = type == AdManager.AdType.VIDEO ? Scene.currentPopup?.Name : null;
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

        if (Sight.Dialog?.Name == nameof(VideoCard))
        {
            videoOver ??= Scene.currentPopup?.Name;
            askedOver = null;
            return;
        }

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
            var today = DateOnly.FromDateTime(Now);
            if ((books.CoinVideos[today] = books.CoinVideos.GetValueOrDefault(today) + 1) <= CoinVideosPerDay)
            {
                AddCoins(CoinsPerVideo, "video");
            }
        }

        videoOver = null;
    }
}
