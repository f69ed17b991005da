/*
 * Forwards pauses and resumes to the registered loggers through a single listener. Register and
 * Unregister both go through CheckCommonLoggerManager, which creates that listener on first use
 * and hands it to ApplicationEventHelper. Quitting removes the listener, and from then on both
 * calls do nothing.
 */
namespace QuibBloom;

/// <summary>A logger that has to know when the player is away.</summary>
public interface ICommonLogger
{
    void OnApplicationPause(bool isPaused);
}

/// <summary>Tells the running loggers of pauses, until the game quits.</summary>
public static class CommonLogEventSender
{
    static readonly List<ICommonLogger> chanceLoggers = [];
    static CommonLoggerManager? commonLoggerManager;
    static bool isQuit;

    public static void Register(ICommonLogger logger)
    {
        if (CheckCommonLoggerManager())
        {
            // Duplicates are kept: a logger registered twice is told twice and has to be
            // unregistered twice.
            chanceLoggers.Add(logger);
        }
    }

    public static void Unregister(ICommonLogger logger)
    {
        if (CheckCommonLoggerManager())
        {
            chanceLoggers.Remove(logger);
        }
    }

    static bool CheckCommonLoggerManager()
    {
        if (!isQuit)
        {
            ApplicationEventHelper.AddListener(commonLoggerManager ??= new CommonLoggerManager());
        }

        return !isQuit;
    }

    /// <summary>
    /// A logger must not register or unregister from within its callback, as ForEach throws when
    /// the list changes under it.
    /// </summary>
    static void SendOnApplicationPause(bool isPaused) => chanceLoggers.ForEach(logger => logger.OnApplicationPause(isPaused));

    static void SendOnApplicationQuit()
    {
        // Stays set, so a logger that unregisters during shutdown does not bring a new listener to
        // life.
        isQuit = true;
        if (commonLoggerManager != null)
        {
            ApplicationEventHelper.RemoveListener(commonLoggerManager);
            commonLoggerManager = null;
        }
    }

    sealed class CommonLoggerManager : IApplicationEventListener
    {
        public int callbackOrder => 0;

        public void OnApplicationFocus(bool focused)
        {
        }

        public void OnApplicationPause(bool paused)
        {
            Debugger.Verbose($"CommonLoggerManager.OnApplicationPause: {paused}");
            SendOnApplicationPause(paused);
        }

        public void OnApplicationQuit() => SendOnApplicationQuit();
    }
}
