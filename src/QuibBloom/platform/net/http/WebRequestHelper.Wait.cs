namespace QorvModule.Network;

public static partial class WebRequestHelper
{
    static readonly List<int> runningReqs = [];
    static readonly HashSet<int> stopReqs = [];
    static int nextReqId = 1;

    public enum CustomError
    {
        None,
        Cancel,
        TimeOut,
    }

    public static void StopRequest(int reqId)
    {
        if (runningReqs.Contains(reqId))
        {
            stopReqs.Add(reqId);
        }
    }

    public static void CancelAllRequest() => stopReqs.UnionWith(runningReqs);

    /// <param name="result">The request.</param>
    /// <param name="timeout">The longest silence.</param>
    /// <param name="reqId">By which it can be stopped.</param>
    /// <param name="isTimeUp">Ends the wait also for an answer that is still coming in.</param>
    static async Task<WebResult<T>> WaitForRequest<T>(
        WebResult<T> result, float timeout, int reqId, Func<bool>? isTimeUp = null) where T : Delegate
    {
        var transfer = result.www;
        var idleSince = Time.RealPlayed;
        var bytesSeen = 0L;
        var isTimeOut = false;
        runningReqs.Add(reqId);
        try
        {
            transfer.Send();
            if (!IsOver())
            {
                await Frame.Until(IsOver);
            }

            var outcome = isTimeOut ? CustomError.TimeOut : stopReqs.Contains(reqId) ? CustomError.Cancel : CustomError.None;
            return result with { customError = outcome };
        }
        finally
        {
            runningReqs.Remove(reqId);
            stopReqs.Remove(reqId);
            if (!transfer.IsDone)
            {
                transfer.Abandon();
            }
        }

        bool IsOver()
        {
            if (transfer.IsDone || stopReqs.Contains(reqId))
            {
                return true;
            }

            // Bytes, because the fraction of a large reply does not move for a few of them.
            if (transfer.BytesReceived is var bytes && bytes != bytesSeen)
            {
                bytesSeen = bytes;
                idleSince = Time.RealPlayed;
                result.progressCallback?.Invoke(transfer.Progress);
            }

            return isTimeOut = Time.RealPlayed - idleSince > timeout || isTimeUp?.Invoke() == true;
        }
    }

    /// <summary>A request, who hears of it, and what cut the wait for it short.</summary>
    readonly record struct WebResult<T>(
        HttpTransfer www, T? callback = null, ProgressCallback? progressCallback = null,
        CustomError customError = CustomError.None) where T : Delegate
    {
        public WebRequestError Error => customError == CustomError.None
            ? www.Error
            : WebRequestError.NoReply(customError == CustomError.Cancel ? CANCELED : TIME_OUT);

        public TPayload? Payload<TPayload>(Func<HttpTransfer, TPayload> read) =>
            customError == CustomError.None ? read(www) : default;
    }
}
