/*
 * Instance picks the Android vibrator or the silent Absent once and keeps it.
 */
namespace QorvModule.ZNSound;

/// <summary>The device's vibrator.</summary>
public abstract class Vibration
{
    public enum IOSVibrationType
    {
        /// <summary>
        /// Starting at -1 makes LIGHT 0, MIDIUM 1 and HEAVY 2.
        /// </summary>
        NONE = -1,
        LIGHT,
        MIDIUM,
        HEAVY,
    }

    /// <summary>
    /// Stays false until Initialize sets it, and ZNSoundHelper.Vibrate does nothing while it is
    /// false.
    /// </summary>
    public bool isHapticSupported;

    /// <summary>A desktop has none.</summary>
    public static Vibration Instance =>
        field ??= AndroidHost.Current is { } android ? new VibrationAndroid(android.System) : new Absent();

    public abstract void Initialize();

    public abstract void Vibrate(long androidMillisecs, IOSVibrationType iosVibrationType);

    sealed class Absent : Vibration
    {
        public override void Initialize() => isHapticSupported = false;

        public override void Vibrate(long androidMillisecs, IOSVibrationType iosVibrationType) { }
    }
}
