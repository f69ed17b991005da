/*
 * The first use of Instance builds one ClipInfo for each known clip, and later calls look clips up
 * by name. Effects play straight on their ClipInfo, while music goes through a MusicChannel that
 * handles fades and the change of pieces. Both draw on the same clips, so Effects leaves out
 * whatever a channel holds. Volumes arrive here already scaled by ZNSoundHelper.
 */
namespace QorvModule.ZNSound;

/// <summary>
/// Every clip of the game with its players, and the music channels. The game calls <see cref="ZNSoundHelper"/>.
/// </summary>
public sealed class ZNSound
{
    public const float FadeSeconds = 0.5f;

    const string SettingsName = "ZNSoundSettings";

    readonly Dictionary<string, ClipInfo> clipDic = [];
    readonly List<MusicChannel> channels = [];

    ZNSound() => Initialize();

    public static ZNSound Instance => field ??= new ZNSound();

    /// <summary>Reads channel 0, which is 0 while that has no clip; sets every channel.</summary>
    public float VolumeOfBGM
    {
        get => channels.FirstOrDefault()?.Clip?.GetPlayer(0).Volume ?? 0;
        set => SetVolumeBGM(value);
    }

    /// <summary>
    /// Worked out anew on each walk. A channel keeps its Clip after a stop, so a piece once played
    /// as music is not an effect again until that channel takes another piece and the old one has
    /// faded.
    /// </summary>
    IEnumerable<ClipInfo> Effects =>
        clipDic.Values.Where(clip => !channels.Exists(channel => channel.Clip == clip || channel.Leaving == clip));

    public ClipInfo? FindClipInfoByName(string clipName)
    {
        if (!clipDic.TryGetValue(clipName, out var clip))
        {
            // An unknown name is reported here and then returned as null, which is why callers use
            // a null check.
            Debugger.Assert(false, "Can't found audio clip - " + clipName);
        }

        return clip;
    }

    public void Play(string clipName, float volume, bool loop, float pitch) =>
        FindClipInfoByName(clipName)?.Play(volume, loop, pitch);

    public void Stop(string clipName) => FindClipInfoByName(clipName)?.Stop();

    public void StopAll()
    {
        // The channels go first: stopping one without a fade also kills a sequence that would
        // begin the next piece later. The second pass then silences the effects.
        channels.ForEach(channel => channel.Stop(useFade: false, 0));
        clipDic.Values.ForEach(clip => clip.Stop());
    }

    public void StopEffects() => Effects.ForEach(clip => clip.Stop());

    /// <summary>Music that is fading to its stop does not count: whoever wants it back has to start it again.</summary>
    public bool IsPlaying(string clipName) =>
        FindClipInfoByName(clipName) is { IsPlaying: true } clip && !channels.Exists(channel => channel.Leaving == clip);

    public void SetMaxChannelForClip(string clipName, int maxChn) => FindClipInfoByName(clipName)?.SetMaxChannel(maxChn);

    public void SetPitch(string clipName, float amount, bool useFade)
    {
        if (FindClipInfoByName(clipName) is not { } clip)
        {
            return;
        }

        var id = "SetPitch_" + clipName;
        // Ends a pitch fade still running on this clip, so that it cannot write over the new
        // pitch.
        Tweens.Complete(id);
        if (useFade)
        {
            var player = clip.GetPlayer(0);
            Tween.To(() => player.Pitch, pitch => player.Pitch = pitch, amount, FadeSeconds).Id(id).Unscaled();
        }
        else
        {
            clip.SetPitch(amount);
        }
    }

    public void SetVolumeSFX(float volumeSFX) => Effects.ForEach(clip => clip.SetVolume(volumeSFX));

    public void SetVolumeBGM(float volumeBGM) => channels.ForEach(channel => channel.SetVolume(volumeBGM));

    public void PlayBGM(string clipName, float volume, int channel, bool loop, bool useFade)
    {
        // The player's own music comes first.
        if (NativeInterface.IsMusicPlaying())
        {
            return;
        }

        // Fills the list up to the index asked for: channel 2 on an empty list makes 0, 1 and 2.
        // Each number equals its index and keeps the fade ids apart.
        while (channels.Count <= channel)
        {
            channels.Add(new MusicChannel(channels.Count));
        }

        if (FindClipInfoByName(clipName) is { } clip)
        {
            channels[channel].Play(clip, volume, loop, useFade);
        }
        else
        {
            Debugger.Error("ZNSound.PlayBGM fail : clip not found " + clipName);
        }
    }

    public void StopBGM(int channel, bool useFade, float fadeTime)
    {
        // An index outside the list, negative ones too, gives null and nothing happens.
        if (channels.ElementAtOrDefault(channel) is not { } music)
        {
            return;
        }

        Debugger.Assert(music.Clip != null, "");
        music.Stop(useFade, fadeTime);
    }

    public void StopBGMAll(bool useFade)
    {
        for (var channel = 0; channel < channels.Count; channel++)
        {
            StopBGM(channel, useFade, FadeSeconds);
        }
    }

    /// <summary>
    /// Clip alone proves nothing, since it is set before a piece begins and stays after a stop.
    /// While a new piece waits for the old one to fade, this is normally false.
    /// </summary>
    public bool IsPlayingBGM(int channel) => channels.ElementAtOrDefault(channel)?.Clip is { } clip && IsPlaying(clip.Name);

    void Initialize()
    {
        new JsonTextAssetLoader<Settings>(SettingsName, new()).TryLoad(out var settings);
        var parent = World.Keep(new SceneObject("+ZNSound"));
        foreach (var clip in AudioClip.All)
        {
            clip.DucksMusic = settings.ducksMusic.Contains(clip.Name);
            // The indexer lets a later clip of the same name replace the earlier one, where Add
            // would throw.
            clipDic[clip.Name] = new ClipInfo(clip, parent, settings.warnOnSkip);
        }
    }

    sealed class Settings
    {
        public bool warnOnSkip = true;
        public string[] ducksMusic = [];
    }
}
