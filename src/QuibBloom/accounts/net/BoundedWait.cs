namespace QuibBloom;

/// <summary>Waits for another service that may never get ready: fifteen looks, a second apart.</summary>
static class BoundedWait
{
    const int Limit = 15;

    public static async Task<bool> Until(Func<bool> isReady, string logName, string timeoutLine)
    {
        Debugger.Verbose(logName);
        for (var waits = 0; waits < Limit; waits++)
        {
            if (isReady())
            {
                Debugger.Verbose($"{logName} : wait complete");
                return true;
            }

            Debugger.Verbose($"{logName} : wait ..");
            await Frame.Delay(1);
        }

        Debugger.Verbose(timeoutLine);
        return false;
    }
}
