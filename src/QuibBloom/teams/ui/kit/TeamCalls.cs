namespace QorvPlatform.Tessar.Ui;

/// <summary>How the screens wait for the team servers, and what they say when a call fails.</summary>
static class TeamCalls
{
    public static async Task<T> Locked<T>(Func<Task<T>> call)
    {
        using var hold = ScreenLock.Hold(ScreenLock.DefaultMessage);
        return await call();
    }

    /// <summary>No usable answer came, so the server may or may not have done the work.</summary>
    public static bool IsNetworkFailure(DBErrorCode code) => code
        is DBErrorCode.TransactionFail or DBErrorCode.NoInternetConnection or DBErrorCode.ServerError or DBErrorCode.UnknownError;

    /// <summary>Somebody has left or been given another rank since the screen was drawn.</summary>
    public static bool IsOvertaken(DBErrorCode code) =>
        code is DBErrorCode.NoAuthority or DBErrorCode.NotExistUserID or DBErrorCode.NotExistTeamID;

    /// <param name="code">Success is passed over in silence.</param>
    /// <param name="message">What the player is told, where the caller has words for this code.</param>
    /// <param name="namesAnyCode">A developer is shown the name even of a <c>TransactionFail</c>.</param>
    public static void Report(DBErrorCode code, string? message = null, bool namesAnyCode = false)
    {
        if (code == DBErrorCode.None)
        {
            return;
        }

        Debugger.Verbose($"{code}");
        if (Profile.IsEnableCheat && (namesAnyCode || code != DBErrorCode.TransactionFail))
        {
            MessageBoxAnim.Show($"{code}");
        }
        else if (message != null || IsNetworkFailure(code))
        {
            MessageBoxAnim.Show(message ?? Literals.Messages.network_is_unstable);
        }
        else if (IsOvertaken(code))
        {
            MessageBoxAnim.Show("Your team has changed\nin the meantime.");
        }
    }

    /// <summary>A hook's reason for saying no, if it gave one.</summary>
    public static void ReportRefusal(string? failMessage)
    {
        if (!string.IsNullOrWhiteSpace(failMessage))
        {
            MessageBoxAnim.Show(failMessage);
        }
    }
}
