namespace QorvPlatform;

/// <summary>The Android class "com.zintra.LocalNotification", or what takes its place. It knows notifications by slot.</summary>
public interface ILocalNotificationPlugin
{
    /// <summary>The form of the local date and time that <see cref="registNotification"/> takes.</summary>
    const string DateFormat = "MM/dd/yyyy HH:mm:ss";

    bool registNotification(
        string message, string title, string date, bool isSoundEnabled, int index, bool bigText, string? pictureName,
        string? background);

    bool unregistNotification(int index);
}
