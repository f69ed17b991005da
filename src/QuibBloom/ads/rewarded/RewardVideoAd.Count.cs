using System.Globalization;

namespace QuibBloom;

// The day's count of watched videos, and its cap. The cap holds only for callers who ask before they show.
public static partial class RewardVideoAd
{
    const string RewardDateKey = "REWARD_DATE";
    const string RewardCountKey = "REWARD_COUNT";
    const string CapKey = "FIRB_REMOTE_CONFIG_reward_cap";
    const string NoticeKey = "REWARD_VIDEOAD_POPUP";
    const string NoDate = "NONE";
    const int NoCap = -1;

    static bool isPossibleToCoinRoulette;

    static string StoredDay => Preferences.GetString(RewardDateKey, NoDate);

    public static void Init()
    {
        isPossibleToCoinRoulette = false;
        SetRewardDate();
    }

    /// <summary>Starts the count afresh when its day is over.</summary>
    public static void SetRewardDate()
    {
        if (StoredDay == NoDate || IsDayOver(DeviceTimeController.Instance.Now))
        {
            Preferences.SetInt(RewardCountKey, 0);
            StoreToday();
        }
    }

    public static bool IsAvailableReward()
    {
        Debugger.Verbose("Rewardvideoad_IsAvailableReward");
        if (StoredDay == NoDate)
        {
            return true;
        }

        if (IsDayOver(DeviceTimeController.Instance.Today))
        {
            SetRewardDate();
            return true;
        }

        var cap = Preferences.GetInt(CapKey, NoCap);
        return cap == NoCap || Preferences.GetInt(RewardCountKey) < cap;
    }

    public static bool IsPossibleToShowVideo() => IsAvailableReward() && AdManager.Instance.IsPossibleToShowVideo();

    public static void SetRewardCount()
    {
        Debugger.Verbose("Rewardvideoad_SetRewardCount");
        PreferenceUtil.SetAndSave(RewardCountKey, Preferences.GetInt(RewardCountKey) + 1);
    }

    public static bool IsShowRewardAdAlaertPopup() => Preferences.GetInt(NoticeKey) == 0;

    public static void SetShowRewardAdAlertPopup() => PreferenceUtil.SetAndSave(NoticeKey, 1);

    public static bool IsPossibleToCoinRoulette() => isPossibleToCoinRoulette;

    public static void SetPossibleToCoinRoulette(bool isPossible) => isPossibleToCoinRoulette = isPossible;

    static bool IsDayOver(DateTime moment)
    {
        if (DateTime.TryParse(StoredDay, CultureInfo.InvariantCulture, out var day) && day <= moment)
        {
            return (moment - day).Days >= 1;
        }

        // A day that is unreadable or yet to come is taken for today: the count neither starts afresh nor stands until then.
        StoreToday();
        return false;
    }

    static void StoreToday() => PreferenceUtil.SetAndSave(
        RewardDateKey, DeviceTimeController.Instance.Now.ToString("yyyy/MM/dd 00:00:00", CultureInfo.InvariantCulture));
}
