namespace QuibBloom;

/// <summary>The player's lives: one comes back every half hour, and none is used up inside a window of infinite lives.</summary>
public static partial class HeartSystem
{
    /// <summary>Whether the count now stands at the maximum (Gain) or below it (Lose); not the direction of the change.</summary>
    public enum ChangeType
    {
        Gain,
        Lose,
        JustRefresh,
    }

    public const int GainMinutes = 30;

    /// <summary>Coins for each missing life.</summary>
    public const int CoinPrice = 9;

    public const string CountKey = "HeartCount";
    public const string ShortestGainTimeKey = "HeartGainTime";
    public const string InfiniteTimeKey = "HeartInfiniteTime";
    public const string InfiniteStartTimeKey = "HeartInfiniteStartTime";
    public const string FirstMeetKey = "HeartFirstMeet";

    const int BaseMaxCount = 5;

    static readonly StoredWindow Infinite = new(InfiniteTimeKey, InfiniteStartTimeKey, longest: TimeSpan.MaxValue);

    static Func<int>? additionalMax;
    static bool isRefilling;

    public static event Action<ChangeType>? OnChange;

    public static int MaxCount => BaseMaxCount + (additionalMax?.Invoke() ?? 0);

    /// <summary>A lower value is ignored while infinite lives run.</summary>
    public static int CurrentCount
    {
        get => Preferences.GetInt(CountKey, 0).Clamp(0, MaxCount);
        set
        {
            if (IsInfiniteOn && value < CurrentCount)
            {
                return;
            }

            // A time that has passed while lives are missing stands for lives that are due, and must not be written over.
            var wasWaiting = CurrentCount < MaxCount && ShortestGainDate != default;
            var isFull = value >= MaxCount;
            Preferences.SetInt(CountKey, value.Clamp(0, MaxCount));
            if (!isFull && !wasWaiting)
            {
                ShortestGainDate = Now.AddMinutes(GainMinutes);
            }
            else if (isFull)
            {
                ShortestGainDate = default;
            }

            Preferences.Save();
            EngineLog.Guard(OnChange, isFull ? ChangeType.Gain : ChangeType.Lose);
        }
    }

    public static bool FirstMeet
    {
        get => Preferences.GetInt(FirstMeetKey, 0) == 1;
        set => Preferences.SetInt(FirstMeetKey, value ? 1 : 0);
    }

    /// <summary>When the next life arrives; in the past while the refill clock stands still.</summary>
    public static DateTime ShortestGainDate
    {
        get => StoredDate.Read(ShortestGainTimeKey, TimeSpan.FromMinutes(GainMinutes));
        set => StoredDate.Write(ShortestGainTimeKey, value);
    }

    /// <summary>Follows the clock while the window runs.</summary>
    public static DateTime InfiniteStartTime
    {
        get => Infinite.Seen;
        set
        {
            Infinite.Seen = value;
            Preferences.Save();
        }
    }

    /// <summary>Now, when no window runs. Moving it on by a minute or more also fills the lives.</summary>
    public static DateTime InfiniteEndTime
    {
        get => Now + GetRemainInfiniteTime;
        set
        {
            var extension = value - InfiniteEndTime;
            EndWindowAt(value, extension);
            NoteEnd(extension);
        }
    }

    public static bool IsInfiniteOn => GetRemainInfiniteTime > TimeSpan.Zero;

    public static bool HeartTimerOn => ShortestGainDate > Now;

    /// <summary>Negative while the refill clock stands still.</summary>
    public static TimeSpan GetRemainGainTime => ShortestGainDate - Now;

    public static TimeSpan GetRemainInfiniteTime =>
        new(Math.Max((Infinite.End - Now).Ticks, 0));

    static DateTime Now => DeviceTimeController.Instance.Now;

    public static void Init(Func<int>? getAdditionalMaxHeart)
    {
        additionalMax = getAdditionalMaxHeart;
        if (!FirstMeet)
        {
            FirstMeet = true;
            CurrentCount = MaxCount;
        }

        // An earlier version may have left some running.
        if (!Preferences.HasKey(AccountEndKey))
        {
            NoteEnd(GetRemainInfiniteTime);
        }

        if (!isRefilling)
        {
            isRefilling = true;
            TaskManager.StartRoutine(RefillEverySecond());
        }
    }

    /// <summary>Extends the running window, or opens one now, and fills the lives.</summary>
    public static void AddInfiniteMinutes(int minutes)
    {
        var extension = TimeSpan.FromMinutes(minutes);
        EndWindowAt(InfiniteEndTime + extension, extension);
        NoteEnd(extension);
    }

    static void EndWindowAt(DateTime end, TimeSpan extension)
    {
        Infinite.End = end;
        if (extension.TotalMinutes >= 1)
        {
            CurrentCount = MaxCount;
        }
    }

    static IEnumerator RefillEverySecond()
    {
        while (true)
        {
            var wasInfinite = IsInfiniteOn;
            var mostBefore = MaxCount;
            yield return Wait.Seconds(1);

            // The lives that a season adds go with it, and nobody writes the count for that.
            if (MaxCount != mostBefore)
            {
                EngineLog.Guard(OnChange, ChangeType.JustRefresh);
            }

            if (CurrentCount < MaxCount && !IsInfiniteOn)
            {
                CollectDueLives();
                if (wasInfinite)
                {
                    EngineLog.Guard(OnChange, ChangeType.JustRefresh);
                }
            }
        }
    }

    static void CollectDueLives()
    {
        var due = ShortestGainDate;
        var late = Now - due;
        if (late > TimeSpan.Zero)
        {
            var lives = (int)(late.TotalMinutes / GainMinutes) + 1;
            ShortestGainDate = due.AddMinutes((double)lives * GainMinutes);
            CurrentCount += lives;
        }
    }
}
