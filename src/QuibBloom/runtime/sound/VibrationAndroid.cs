namespace QorvModule.ZNSound;

/// <summary>A phone's vibrator. Android knows a length only, not a strength.</summary>
public sealed class VibrationAndroid(IAndroidSystem system) : Vibration
{
    public override void Initialize() => isHapticSupported = system.HasVibrator;

    public override void Vibrate(long androidMillisecs, IOSVibrationType iosVibrationType) => system.Vibrate(androidMillisecs);
}
