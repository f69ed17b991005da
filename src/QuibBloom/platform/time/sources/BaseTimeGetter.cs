namespace QorvModule.TimeUtility.Implements;

/// <summary>Somebody who can be asked for the time.</summary>
public interface ITimeGetter
{
    Task<(bool isSuccess, DateTime time, float jumpSec)> GetTime();
}

/// <summary>A time source with at most one request under way; a new one, or disposing, cancels it.</summary>
public abstract class BaseTimeGetter : ITimeGetter, IDisposable
{
    const float TimeoutSeconds = 5;

    CancellationTokenSource? cancelTokenSrc;

    public virtual void Dispose()
    {
        InvokeCancelTokenSource();
        GC.SuppressFinalize(this);
    }

    public abstract Task<(bool isSuccess, DateTime time, float jumpSec)> GetTime();

    protected void InvokeCancelTokenSource()
    {
        var running = cancelTokenSrc;
        cancelTokenSrc = null;
        running?.Cancel();
    }

    protected Task<T> AsOnlyRequest<T>(Task<T> request)
    {
        InvokeCancelTokenSource();
        cancelTokenSrc = new CancellationTokenSource();
        return request.WaitAsync(cancelTokenSrc.Token);
    }

    /// <returns>The reply's body whatever its status, or null when none came.</returns>
    protected async Task<string?> Download(string url)
    {
        var (error, text) = await AsOnlyRequest(WebRequestHelper.Get(url, TimeoutSeconds));
        return error.isNetworkError ? null : text;
    }
}
