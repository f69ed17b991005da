using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The system's default output, which pulls from a mixer whenever it runs low.</summary>
sealed unsafe class AudioDevice : IDisposable
{
    // Twelve milliseconds: less than a frame, and still longer than a pause of the garbage collector.
    const int BlockFrames = 512;

    readonly Vector2[] block = new Vector2[BlockFrames];
    readonly Mixer mixer;
    GCHandle self;
    SDL_AudioStream* stream;

    AudioDevice(Mixer mixer)
    {
        this.mixer = mixer;
        self = GCHandle.Alloc(this);
    }

    /// <summary>Null where there is nothing to play on, which is no error.</summary>
    public static AudioDevice? Open(Mixer mixer)
    {
        if (OperatingSystem.IsLinux() && !HasSoundCard())
        {
            // ALSA would print a page of complaints; a sound server may still be there.
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "pipewire,pulseaudio");
        }

        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, BlockFrames.ToString());
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            var device = new AudioDevice(mixer);
            if (device.Start())
            {
                return device;
            }

            device.Dispose();
        }

        mixer.Close();
        return null;
    }

    public void Dispose()
    {
        if (stream != null)
        {
            SDL_DestroyAudioStream(stream);
        }

        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        self.Free();
    }

    static bool HasSoundCard() => Directory.Exists("/dev/snd") && Directory.EnumerateFiles("/dev/snd", "pcm*p").Any();

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Pull(nint handle, SDL_AudioStream* stream, int missingBytes, int totalBytes)
    {
        var device = (AudioDevice)GCHandle.FromIntPtr(handle).Target!;
        for (var missing = (missingBytes + sizeof(Vector2) - 1) / sizeof(Vector2); missing > 0; missing -= BlockFrames)
        {
            var part = device.block.AsSpan(0, Math.Min(missing, BlockFrames));
            device.mixer.Mix(part);
            fixed (Vector2* first = part)
            {
                SDL_PutAudioStreamData(stream, (nint)first, part.Length * sizeof(Vector2));
            }
        }
    }

    bool Start()
    {
        var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 2, freq = Mixer.Rate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Pull, GCHandle.ToIntPtr(self));
        return stream != null && SDL_ResumeAudioStreamDevice(stream);
    }
}
