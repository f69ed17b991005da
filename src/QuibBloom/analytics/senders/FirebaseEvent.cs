/*
 * Holds an event back in a coroutine until the Firebase check has finished, then logs it with no
 * parameters.
 */
namespace QuibBloom;

/// <summary>Events without values that go straight to Firebase.</summary>
public static class FirebaseEvent
{
    public static void LogEvent(string eventName) => TaskManager.StartRoutine(CoWaitFireBaseInit(() =>
    {
        ColoredDebugger.Log($"Firebase LogEvent eventName : {eventName}");
        FirebaseInitializer.SafeInvoke(() => FirebaseInitializer.Sdk.LogEvent(eventName, []));
    }));

    static IEnumerator CoWaitFireBaseInit(Action callback)
    {
        // Tested before the first wait, so after the check an event is not delayed.
        while (!FirebaseInitializer.FinishedCheckFirebase)
        {
            yield return Wait.Seconds(1);
        }

        callback();
    }
}
