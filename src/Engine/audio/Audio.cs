namespace Engine;

/// <summary>The way out to the speakers. Until it is opened nothing is decoded or heard, and all else behaves the same.</summary>
public static class Audio
{
    static Mixer? mixer;
    static Task<AudioDevice?>? opening;

    /// <summary>Every clip that a source starts, whether or not there is a device.</summary>
    public static event Action<AudioClip>? Played;

    /// <summary>Multiplies everything that is heard.</summary>
    public static float Volume
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            mixer?.Volume = field;
        }
    } = 1;

    /// <summary>The music stands still, for something that brings sounds of its own.</summary>
    public static bool IsPaused
    {
        get;
        set
        {
            field = value;
            mixer?.IsMusicHeld = value;
        }
    }

    /// <summary>
    /// Returns at once: finding a device can take a second, so another thread does it.
    /// Call it after the window is up, because SDL cannot start two of its subsystems at the same time.
    /// </summary>
    public static void Open()
    {
        if (opening != null)
        {
            return;
        }

        var fresh = mixer = new Mixer { Volume = Volume };
        opening = Task.Factory.StartNew(() => AudioDevice.Open(fresh), TaskCreationOptions.LongRunning);
    }

    /// <summary>On another thread, if there is a device. Until then an effect is decoded when it is first heard.</summary>
    public static void DecodeEffects() =>
        opening?.ContinueWith(device => DecodeAll(device.Result), TaskContinuationOptions.LongRunning);

    public static void Close()
    {
        opening?.Result?.Dispose();
        mixer?.Close();
        mixer = null;
        opening = null;
    }

    /// <summary>Takes every voice in place of the device, so that a recording can mix them anew.</summary>
    internal static Action<Voice>? Recorder { get; set; }

    /// <summary>Sound stands still while the game does, and goes on from the same place.</summary>
    internal static void Hold(bool isHeld) => mixer?.IsHeld = isHeld;

    internal static Voice? Start(AudioClip clip, float volume, float pitch, bool loop, double from)
    {
        EngineLog.Guard(Played, clip);
        if (Recorder == null && (mixer == null || opening is { IsCompleted: true, Result: null }))
        {
            return null;
        }

        var voice = new Voice(clip, loop, from) { Volume = volume, Pitch = pitch };
        (Recorder ?? mixer!.Add)(voice);
        return voice;
    }

    static void DecodeAll(AudioDevice? device)
    {
        if (device == null)
        {
            return;
        }

        // Shortest first: those are the taps and pops, which must answer at once.
        foreach (var clip in AudioClip.All.Where(clip => !clip.IsMusic).OrderBy(clip => clip.Frames))
        {
            clip.Decode();
        }
    }
}
