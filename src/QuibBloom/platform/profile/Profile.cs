/*
 * Holds the user level, one integer that packs on-off flags together with a four-bit ad frequency,
 * and the code of an educational user. Init restores the stored level through SetUserLv, then
 * checks the version and sets the starting points for measuring play time. The Is properties and
 * AdFrequency decode UserLv anew on each reading, so they follow a change at once.
 */
using System.Globalization;

namespace Zintra;

/// <summary>Who this device and this player are. This file holds the user-level word, whose bits switch behaviour.</summary>
public static partial class Profile
{
    public const int SUPERUSER = 0x40000000;
    public const int LOG_LOCAL = 0x20000000;
    public const int LOG_REMOTE = 0x10000000;
    public const int ENABLE_CHEAT = 0x08000000;
    public const int AD_TEST = 0x04000000;
    public const int DUMMY_AD = 0x01000000;
    public const int ECHO_INPUT = 0x00800000;
    public const int BIG_MOUTH = 0x00400000;
    public const int IAP_WHALE = 0x00004000;
    /// <summary>
    /// A mask over bits 8 to 11, which hold a number and not a flag.
    /// </summary>
    public const int AD_FREQ = 0x00000F00;

    // Values of the ad frequency field, in quarters.
    public const int F_QUARTER = 1;
    public const int F_HALF = 2;
    public const int F_ONE = 4;
    public const int F_TWO = 8;
    public const int F_THREE = 12;

    /// <summary>
    /// 4 shifted by 8 gives 0x400: a frequency of one and no flag set.
    /// </summary>
    public const int DEFAULT_USER_LV = F_ONE << AdFrequencyShift;

    const int AdFrequencyShift = 8;
    const string UserLvKey = "Profile.userLv";

    public static event Action? OnCompleteSetUserLv;

    public static event Action? OnSetEduUserCode;

    public static int UserLv { get; private set; } = DEFAULT_USER_LV;

    public static bool IsSuperUser => Has(SUPERUSER);

    public static bool IsLogLocal => Has(LOG_LOCAL);

    public static bool IsLogRemote => Has(LOG_REMOTE);

    /// <summary>Gates every developer tool.</summary>
    public static bool IsEnableCheat => Has(ENABLE_CHEAT);

    public static bool IsAdTest => Has(AD_TEST);

    public static bool IsDummyAD => Has(DUMMY_AD);

    public static bool IsEchoInput => Has(ECHO_INPUT);

    /// <summary>This player sees no ads.</summary>
    public static bool IsBigMouth => Has(BIG_MOUTH);

    public static bool IsIapWhale => Has(IAP_WHALE);

    /// <summary>
    /// Masks the field, moves it down and divides by four: 0x200 becomes 2 and then 0.5. The
    /// field's range of 0 to 15 gives 0 to 3.75.
    /// </summary>
    public static float AdFrequency => GetFloat4Bit((UserLv & AD_FREQ) >> AdFrequencyShift);

    public static string EduUserCode { get; private set; } = "";

    public static bool IsEduUser => EduUserCode.Length > 0;

    public static Task Init(IProgress<float>? progress = null)
    {
        // Goes through SetUserLv so that a stored level gets the same range check, log switch and
        // event as a new one.
        SetUserLv(Preferences.GetInt(UserLvKey, UserLv));
        CheckCurrentVersion();

        // The first reading fixes it, and without a crash reporter that might be days after the install.
        _ = InstallTime;
        UpdateSessionStartTime();
        // Moves the daily count's mark to the same moment, so that a total continued from an
        // earlier run does not take in the loading time before it.
        extraDailySessionTime = Clock;
        return StartupSteps.Done(progress);
    }

    public static void SetUserLv(int lv)
    {
        // Zero is refused along with negative numbers, which are those with the top bit set, so
        // the flags have to stay within the lower 31 bits.
        if (lv <= 0)
        {
            Debugger.Error($"Profile.SetUserLv out of range set to default : {lv}");
            lv = DEFAULT_USER_LV;
        }

        UserLv = lv;
        Preferences.SetInt(UserLvKey, lv);
        Debugger.EnableLocalLog = IsLogLocal;
        Debugger.Verbose($"Profile.SetUserLv: {lv}  {ToString()}");
        // Raised last, when UserLv, its stored copy and the log switch already agree.
        EngineLog.Guard(OnCompleteSetUserLv);
    }

    public static void AuthorizeEduUser(string? userCode)
    {
        if (string.IsNullOrEmpty(userCode))
        {
            Debugger.Warning("Profile.AuthorizeEduUser::Null or Empty userCode");
            return;
        }

        // Held in memory only, so the code has to be supplied again in each run.
        EduUserCode = userCode;
        OnSetEduUserCode?.Invoke();
    }

    public static new string ToString() =>
        $"SU({IsSuperUser}) LL({IsLogLocal}) LR({IsLogRemote}) EC({IsEnableCheat}) AT({IsAdTest}) DA({IsDummyAD}) "
        + $"EI({IsEchoInput}) IW({IsIapWhale}) FQ({AdFrequency.ToString(CultureInfo.InvariantCulture)})";

    static float GetFloat4Bit(int iv) => (float)iv / F_ONE;

    static bool Has(int flag) => (UserLv & flag) != 0;
}
