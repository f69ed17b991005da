namespace QorvPlatform.AnalyticsVarrow;

/// <summary>
/// Sends the stored events to the collector, pass after pass. An event leaves the store only after its answer, so one whose
/// answer was missed arrives again, under the same "log_guid".
/// </summary>
public sealed class PellixDispatcher : IDisposable
{
    const int MaxTryCount = 5;
    const double TimeoutSeconds = 3;
    const string LogPrefix = "AnalyticsVarrowSender.";

    // Enough for a collector far away, and too short to be felt when a window closes.
    static readonly TimeSpan FarewellTime = TimeSpan.FromSeconds(0.5);

    readonly string VarrowLogUrl;
    readonly LogDatabase database;
    readonly PellixDataBuilder dataBuilder;
    readonly CancellationTokenSource cancelTokenSrc = new();
    readonly HashSet<HttpTransfer> requestSet = [];

    public PellixDispatcher(string url, LogDatabase database, PellixDataBuilder dataBuilder, int interval, int requestCount)
    {
        VarrowLogUrl = url;
        this.database = database;
        this.dataBuilder = dataBuilder;
        Interval = interval;
        RequestCountAtOnce = requestCount;
        Application.QuitRequested += WantsToQuit;
        Dispatch().Forget();
    }

    /// <summary>Milliseconds of game time.</summary>
    public int Interval { get; set; }

    public int RequestCountAtOnce { get; set; }

    /// <summary>For an event after which no frame may come. The stored copy is sent as usual.</summary>
    public void SendLogImmediately(LogSchema logSchema)
    {
        if (!ServerTime.Instance.IsInDoubt)
        {
            Send(logSchema, "SendLogImmediatelyAsync").Forget();
        }
    }

    public void Dispose()
    {
        Application.QuitRequested -= WantsToQuit;

        // Only the last session's event can be on its way by now, and a player who never returns would take it along.
        SpinWait.SpinUntil(() => requestSet.All(request => request.IsDone), FarewellTime);
        cancelTokenSrc.Cancel();
    }

    async Task Dispatch()
    {
        var cancel = cancelTokenSrc.Token;
        try
        {
            await Frame.Until(() => Platform.IsInitialized, cancel);
            Debugger.Verbose($"{LogPrefix}Condition:: {PellixDataBuilder.HasFinishedInit} {Platform.IsInitialized}");

            // Asking also starts the server's clock, which nothing else may have a use for.
            dataBuilder.OnTimeStateChanged(ServerTime.Instance.State);
            database.Post(MakeStateFresh);
            while (true)
            {
                var start = Time.Now;
                await Frame.Until(() => (Time.Now - start) * 1000 >= Interval && dataBuilder.IsValidServerTime, cancel);
                if (DeviceInfo.IsNetworkReachable)
                {
                    await RequestLogs(RequestCountAtOnce - requestSet.Count).WaitAsync(cancel);
                }
            }
        }
        catch (OperationCanceledException error)
        {
            Debugger.Warning($"{LogPrefix}PellixDispatcher:: Stopped due to cancellation :{error.Message}");
        }
    }

    static void MakeStateFresh(LogTable table)
    {
        if (table.ResetSending() is > 0 and var count)
        {
            Debugger.Verbose($"{LogPrefix}MakeStateFresh:: {count} logs was refreshing");
        }
    }

    async Task RequestLogs(int most)
    {
        var logs = most > 0 ? await Frame.FromElsewhere(database.Ask(table => table.TakeForSending(most))) : null;
        logs?.ForEach(log => SendAndDeleteLog(log).Forget());
    }

    async Task SendAndDeleteLog(LogSchema log)
    {
        if (await Send(log, "CreateVarrowLogData") || log.TryCount >= MaxTryCount)
        {
            database.Post(table => table.Delete(log));
        }
        else
        {
            database.Post(table => table.Update(log with { State = LogState.FAILURE, TryCount = log.TryCount + 1 }));
        }
    }

    async Task<bool> Send(LogSchema log, string caller)
    {
        if (!PellixDataBuilder.TryCreateVarrowLogLoadingData(log, out var fields))
        {
            Debugger.Error($"{LogPrefix}{caller}:: Error - parsing logdata");
            return false;
        }

        try
        {
            return await SendLogInternal(log.EventName, AnalyticsUtils.AddDict2Uri(VarrowLogUrl, fields));
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Debugger.Error($"{LogPrefix}SendLog:: Exception {error.Message}");
            return false;
        }
    }

    async Task<bool> SendLogInternal(string eventName, string url)
    {
        cancelTokenSrc.Token.ThrowIfCancellationRequested();
        var shown = AnalyticsUtils.ForDebugLog(eventName, url);
        Debugger.Verbose($"{LogPrefix}SendLog::url: {shown}");
        var request = new HttpTransfer(HttpMethod.Get, url) { SkipsBody = true };
        requestSet.Add(request);
        try
        {
            await request.SendAsync(TimeoutSeconds, cancelTokenSrc.Token);
        }
        finally
        {
            requestSet.Remove(request);
        }

        var isTaken = request.Status is > 0 and < 400;
        var outcome = isTaken ? "Complete url" : "Complete with error code response";
        Debugger.Verbose($"{LogPrefix}SendLog:: {outcome}: {shown}, err:{request.Error.text}, code:{request.Status}");
        return isTaken;
    }

    // Their events stay marked as being sent, which the next start undoes.
    void WantsToQuit()
    {
        if (requestSet.Count > 0)
        {
            Debugger.Verbose("-------- AnalyticsVarrowSender :: WantsToQuit");
            requestSet.ToList().ForEach(request => request.Abort());
            Debugger.Verbose($"AnalyticsVarrowSender Abort count: {requestSet.Count}");
            requestSet.Clear();
        }
    }
}
