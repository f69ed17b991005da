namespace QorvModule.ZNSound;

/// <summary>Plays one piece at a time. Any request may cut into a running fade without leaving a piece behind.</summary>
sealed class MusicChannel(int number)
{
    const float PauseBetweenPieces = 0.3f;

    readonly string fadeId = $"BGM_Fade_{number}";
    ClipInfo? sounding;
    float volume;

    /// <summary>The piece last asked for. It may not have begun yet, and it stays after a stop.</summary>
    public ClipInfo? Clip { get; private set; }

    /// <summary>The piece that is fading out.</summary>
    public ClipInfo? Leaving { get; private set; }

    public void Play(ClipInfo clip, float volume, bool loop, bool useFade)
    {
        Tweens.Kill(fadeId);
        if (!useFade || Leaving != null || sounding?.IsPlaying != true)
        {
            Silence();
        }

        Clip = clip;
        this.volume = volume;
        if (sounding == null)
        {
            Begin();
        }
        else
        {
            FadeOut(ZNSound.FadeSeconds).Wait(PauseBetweenPieces).Call(Begin);
        }

        // The mixer eases every piece in, so there is no fade to run here.
        void Begin()
        {
            sounding = clip;
            clip.Play(this.volume, loop, 1);
        }
    }

    public void Stop(bool useFade, float seconds)
    {
        Tweens.Kill(fadeId);
        if (useFade && sounding?.IsPlaying == true)
        {
            FadeOut(seconds);
        }
        else
        {
            Silence();
        }
    }

    public void SetVolume(float volume)
    {
        this.volume = volume;
        if (Clip != Leaving)
        {
            Clip?.GetPlayer(0).Volume = volume;
        }
    }

    Sequence FadeOut(float seconds)
    {
        Leaving = sounding;
        var player = sounding!.GetPlayer(0);
        return new Sequence().Id(fadeId).Unscaled()
            .Append(Tween.Value(player.Volume, 0, seconds, value => player.Volume = value))
            .Call(Silence);
    }

    void Silence()
    {
        sounding?.Stop();
        sounding = Leaving = null;
    }
}
