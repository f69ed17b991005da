namespace Zintra;

/// <summary>Takes the calls of <see cref="AlarmAndroid"/> and only logs them, for a device that cannot notify.</summary>
public static class AlarmDummy
{
    public static void Init()
    {
    }

    public static void Register(
        int index, string title, string message, DateTime date, bool isSoundEnabled, bool bigText, string? pictureName,
        string? background) => Debugger.Verbose("Zintra.Alarm - Register");

    public static void Unregister(IEnumerable<Alarm.Entry> entries) => Debugger.Verbose("Zintra.Alarm - Unregister");

    public static void AllUnregister(IEnumerable<Alarm.Entry> entries) => Debugger.Verbose("Zintra.Alarm - AllUnregister");
}
