namespace QorvModule.ZNSound;

/// <summary>One clip and its players, which are made when plays overlap and reused ever after.</summary>
public sealed class ClipInfo(AudioClip clip, SceneObject parent, bool warnOnSkip)
{
    readonly List<AudioSource> sources = [];
    int maxCnt;

    public string Name => clip.Name;

    /// <summary>A player at volume 0 counts as silent.</summary>
    public bool IsPlaying => sources.Exists(static source => source is { Volume: > 0, IsPlaying: true });

    /// <summary>Fixes the number of players; 0 means no limit.</summary>
    public void SetMaxChannel(int max)
    {
        maxCnt = max;
        if (max > 0)
        {
            GetPlayer(max - 1);
        }
    }

    public AudioSource GetPlayer(int idx)
    {
        while (sources.Count <= idx)
        {
            sources.Add(CreateAudioSource($"{Name}_{sources.Count}"));
        }

        return sources[idx];
    }

    public void SetVolume(float vol) => sources.ForEach(source => source.Volume = vol);

    public void SetPitch(float amount) => sources.ForEach(source => source.Pitch = amount);

    /// <summary>False when all of a fixed number of players are busy.</summary>
    public bool Play(float volume, bool loop, float pitch)
    {
        var player = sources.Find(static source => !source.IsPlaying);
        if (player == null && maxCnt > 0)
        {
            if (warnOnSkip)
            {
                EngineLog.Warning($"ZNSoundHelper : ChannelCount({maxCnt}) for clip[{Name}] exceeded. skipping..");
            }

            return false;
        }

        PlayClip(player ?? GetPlayer(sources.Count), volume, loop, pitch);
        return true;
    }

    public void Stop()
    {
        foreach (var source in sources.Where(static source => source.IsPlaying))
        {
            source.Volume = 0;
            source.Stop();
        }
    }

    void PlayClip(AudioSource source, float vol, bool loop, float pitch)
    {
        source.Clip = clip;
        source.Loop = loop;
        source.Volume = vol;
        source.Pitch = pitch;
        source.Play();
    }

    AudioSource CreateAudioSource(string name) => parent.Add(new SceneObject(name)).AddComponent(new AudioSource { Volume = 0 });
}
