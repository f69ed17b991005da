namespace Tests.SharedAccount;

/// <summary>The time, by which infinite lives run out wherever they were bought.</summary>
sealed class Clock
{
    public static readonly string GivenId = AccountMark.IdOf("InfiniteLivesGiven");

    static readonly string minutesId = AccountMark.IdOf("InfiniteLivesMinutes");
    static readonly string endId = AccountMark.IdOf("InfiniteLivesEnd");

    int minute = 30_000_000;
    int end;

    public DateTime Now => DateTime.UnixEpoch.AddMinutes(minute);

    /// <summary>If all had been bought on one device. Two may use theirs up at the same time.</summary>
    public int MostLives => Math.Max(end - minute, 0);

    public void Pass(int minutes) => minute += minutes;

    public int LivesIn(UserWalletData wallet) =>
        Math.Clamp(wallet.GetItemCount(endId) - minute, 0, wallet.GetItemCount(minutesId));

    public UserWalletData AddLives(UserWalletData wallet, int minutes)
    {
        end = Math.Max(end, minute) + minutes;
        var left = LivesIn(wallet) + minutes;
        return wallet.With(minutesId, left).With(endId, minute + left).With(GivenId, wallet.GetItemCount(GivenId) + minutes);
    }
}
