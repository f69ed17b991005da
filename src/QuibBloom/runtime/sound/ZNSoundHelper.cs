/*
 * The switches and volumes are read from the preferences once, when the class is first used, and
 * live in static fields from then on. Setters pass through Change, which stores and saves a real
 * change, and then push the new value to ZNSound or Audio where it must reach sounds that already
 * exist. Starting a sound or a vibration checks its switch first; stopping never does.
 */
namespace QorvModule.ZNSound;

/// <summary>Effects, music and vibration by name, under the player's switches and volumes.</summary>
public static class ZNSoundHelper
{
    const string EnableSFXKey = "Sound.enableSFX";
    const string EnableBGMKey = "Sound.enableBGM";
    const string EnableHapticKey = "Sound.enableHaptic";
    const string VolumeMasterKey = "Sound.volumeMaster";
    const string VolumeSFXKey = "Sound.volumeSFX";
    const string VolumeBGMKey = "Sound.volumeBGM";

    /// <summary>
    /// 1 means on, a missing key reads as on, and any other number is off. StoredValue.Write stores
    /// truth values in this same form.
    /// </summary>
    static bool enableSFX = Preferences.GetInt(EnableSFXKey, 1) == 1;
    static bool enableBGM = Preferences.GetInt(EnableBGMKey, 1) == 1;
    static bool enableHaptic = Preferences.GetInt(EnableHapticKey, 1) == 1;
    static float volumeMaster = Preferences.GetFloat(VolumeMasterKey, 1);
    static float volumeSFX = Preferences.GetFloat(VolumeSFXKey, 1);
    static float volumeBGM = Preferences.GetFloat(VolumeBGMKey, 1);

    /// <summary>
    /// Field initializers run before this body, so volumeMaster already holds the stored value when
    /// Audio receives it. The vibrator is also set up here, before Vibrate can ask whether it is
    /// supported.
    /// </summary>
    static ZNSoundHelper()
    {
        Vibration.Instance.Initialize();
        Audio.Volume = volumeMaster;
    }

    /// <summary>Effects that are sounding when this goes off play to their end.</summary>
    public static bool EnableSFX
    {
        get => enableSFX;
        set => Change(ref enableSFX, value, EnableSFXKey);
    }

    /// <summary>Off fades all music out; on starts nothing, because only the caller knows what should play.</summary>
    public static bool EnableBGM
    {
        get => enableBGM;
        set
        {
            // Change must stand first: with the operands swapped, switching on would never be
            // stored. Setting false twice stops the music only the first time.
            if (Change(ref enableBGM, value, EnableBGMKey) && !value)
            {
                StopBGMAll(useFade: true);
            }
        }
    }

    public static bool EnableHaptic
    {
        get => enableHaptic;
        set => Change(ref enableHaptic, value, EnableHapticKey);
    }

    public static float VolumeMaster
    {
        get => volumeMaster;
        set
        {
            if (Change(ref volumeMaster, value, VolumeMasterKey))
            {
                Audio.Volume = value;
            }
        }
    }

    public static float VolumeSFX
    {
        get => volumeSFX;
        set
        {
            if (Change(ref volumeSFX, value, VolumeSFXKey))
            {
                // Reaches the players that exist already; later plays take the new value from the
                // field.
                ZNSound.Instance.SetVolumeSFX(value);
            }
        }
    }

    public static float VolumeBGM
    {
        get => volumeBGM;
        set
        {
            if (Change(ref volumeBGM, value, VolumeBGMKey))
            {
                ZNSound.Instance.SetVolumeBGM(value);
            }
        }
    }

    public static void Play(string clipName, bool loop = false, float pitch = 1) => Play(clipName, 1, loop, pitch);

    public static void Play(string clipName, float volume, bool loop = false, float pitch = 1)
    {
        if (enableSFX)
        {
            // A setting of 0.5 and a volume of 0.8 play at 0.4. The master volume is not in this
            // product because Audio applies it on its own.
            ZNSound.Instance.Play(clipName, volumeSFX * volume, loop, pitch);
        }
    }

    /// <summary>Plays the effect unless it is already sounding.</summary>
    public static void PlayOnce(string clipName, float volume = 1, bool loop = false, float pitch = 1)
    {
        if (enableSFX && !IsPlaying(clipName))
        {
            Play(clipName, volume, loop, pitch);
        }
    }

    public static void PlayBGM(string clipName, int channel = 0, bool loop = true, bool useFade = true)
    {
        if (enableBGM)
        {
            ZNSound.Instance.PlayBGM(clipName, volumeBGM, channel, loop, useFade);
        }
    }

    public static void StopBGM(int channel = 0, bool useFade = true, float fadeTime = ZNSound.FadeSeconds) =>
        ZNSound.Instance.StopBGM(channel, useFade, fadeTime);

    /// <summary>
    /// Does not look at enableBGM, because the EnableBGM setter calls it when that field is already
    /// false.
    /// </summary>
    public static void StopBGMAll(bool useFade = true) => ZNSound.Instance.StopBGMAll(useFade);

    public static bool IsPlaying(string clipName) => ZNSound.Instance.IsPlaying(clipName);

    public static void Stop(string clipName) => ZNSound.Instance.Stop(clipName);

    public static void StopAll() => ZNSound.Instance.StopAll();

    public static void StopEffects() => ZNSound.Instance.StopEffects();

    public static void SetMaxChannelForClip(string clipName, int maxChn) =>
        ZNSound.Instance.SetMaxChannelForClip(clipName, maxChn);

    public static void Vibrate(long androidMillisecs, Vibration.IOSVibrationType iosVibrationType)
    {
        if (enableHaptic && Vibration.Instance.isHapticSupported)
        {
            Vibration.Instance.Vibrate(androidMillisecs, iosVibrationType);
        }
    }

    /// <summary>
    /// Returns true only when the value differs, so setters can hang their follow-up work on it. An
    /// equal value costs no write and no save.
    /// </summary>
    static bool Change<T>(ref T setting, T value, string key) where T : IEquatable<T>
    {
        if (setting.Equals(value))
        {
            return false;
        }

        setting = value;
        // The runtime type picks the form, so the setting must keep the type its initializer
        // reads: a bool goes in as an integer, a float as a float.
        StoredValue.Write(key, value);
        Preferences.Save();
        return true;
    }
}
