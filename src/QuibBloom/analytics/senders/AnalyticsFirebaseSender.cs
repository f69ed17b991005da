/*
 * Converts events to Firebase parameters and passes them on through FirebaseInitializer, whose
 * InitSafety methods take care of calls that come before the SDK has started. The constructor
 * registers the sender for application events, of which only quitting has work to do: it lets go
 * of the SDK. User properties go straight to Firebase and cannot be read back here.
 */
namespace QorvPlatform.AnalyticsFirebase;

/// <summary>Hands events to Firebase once it has started. Without an SDK, as on a desktop, they are dropped.</summary>
public sealed class AnalyticsFirebaseSender : IAnalyticsSender, IApplicationEventListener
{
    /// <summary>
    /// The longest string value that is passed on whole; 101 characters are already cut.
    /// </summary>
    const int MaxTextLength = 100;

    public AnalyticsFirebaseSender()
    {
        ApplicationEventHelper.AddListener(this);
        if (FirebaseInitializer.Type == FirebaseType.Mock)
        {
            Debugger.Info("This build has no Firebase SDK: events for it are sent nowhere.");
        }
    }

    public ANALYTICS_TYPE AnalyticsType => ANALYTICS_TYPE.FIREBASE;

    /// <summary>Late, so that the session's last events are still taken.</summary>
    public int callbackOrder => 32;

    public string GetUserProperty(string key)
    {
        Debugger.Verbose("AnalyticsFirebaseSender.GetUserProperty::Firebase Analytics does not support GetUserProperty");
        return "";
    }

    public void SetUserProperty(string key, string value)
    {
        Debugger.Verbose($"AnalyticsFirebaseSender.SetUserProperty::key: {key}, value: {value}");
        FirebaseInitializer.SetUserPropertyWithInitSafety(key, value);
    }

    public EventParameters MakeParamsFromValues(object?[] paramValues) => EventParameters.CreateDictFromValues(paramValues);

    public void SendLog(string eventName, EventParameters eventParameters)
    {
        // Converted before the callback is handed over, so the event carries its values as they
        // were at the call, however late the callback runs.
        var parameters = CreateFirebaseLogData(eventName, eventParameters);
        FirebaseInitializer.InvokeWithInitSafety(() =>
        {
            var shown = AnalyticsUtils.ForDebugLog(eventName, eventParameters.ToJson());
            Debugger.Verbose($"AnalyticsFirebaseSender.SendLog::eventName: {eventName}, data: {shown}");
            FirebaseInitializer.Sdk.LogEvent(eventName, parameters);
        });
    }

    public void OnApplicationFocus(bool focused)
    {
    }

    public void OnApplicationPause(bool paused)
    {
    }

    public void OnApplicationQuit() => FirebaseInitializer.SafeInvoke(() =>
    {
        // Unsubscribed first, so that no token reaches the handler while the app is being disposed
        // of.
        FirebaseInitializer.Sdk.TokenReceived -= FirebaseInitializer.OnFIRTokenReceived;
        FirebaseInitializer.Sdk.DisposeDefaultApp();
    });

    static FirebaseParameter[] CreateFirebaseLogData(string eventName, EventParameters eventParameters) =>
        [.. eventParameters.GetDict().Select(entry => ConvertEntryToParameter(entry.Key, entry.Value, eventName))];

    static FirebaseParameter ConvertEntryToParameter(string key, object? value, string eventName)
    {
        // Only values that are strings already are measured. The slice of ten characters in the
        // message cannot fail, as the text has more than a hundred.
        if (value is string { Length: > MaxTextLength } text)
        {
            Debugger.Assert(
                false,
                $"String parameter values can be up to {MaxTextLength} characters long.: ({eventName}, {key}, {text[..10]})");
            return new(key, AnalyticsUtils.TruncateText(text, MaxTextLength, "___"));
        }

        // Only a double stays a number: 0.5 is passed as it is, while the int 5 becomes text.
        return new(key, value is double ? value : AnalyticsUtils.TextOf(value));
    }
}
