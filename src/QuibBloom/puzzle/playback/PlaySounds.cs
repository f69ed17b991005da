namespace QuibBloom;

/// <summary>The sounds that come in series, and those that come so often that they need a rest between them.</summary>
internal static class PlaySounds
{
    const int Pops = 12;
    const int LowPops = 5;
    const int FallenPerStep = 6;
    const int Bonuses = 8;
    const int BabyVoices = 5;
    const float FallenVolume = 0.9f;

    /// <summary>So many falling bubbles rumble.</summary>
    const int BigFall = 8;

    // Closer than three frames, notes run together into a buzz.
    const float NoteRest = 0.045f;
    const float BonusRest = 0.06f;
    const float TickRest = 0.07f;
    const float CheerRest = 8;

    // The run of a great shot is over by then. Another one beside it would only blur it.
    const float RunRest = 1;

    static int lastBaby;
    static double nextPop, nextFallen, nextBonus, nextTick, nextCheer, nextStreak;

    /// <summary>Each step, from 0, is a note higher. False when it came too soon to be played.</summary>
    public static bool PlayPop(int step) => PlayRested(Pop(step), ref nextPop, NoteRest);

    /// <summary>A fallen bubble's pop: the more have burst before it, the higher.</summary>
    public static void PlayFallen(int before) =>
        PlayRested(Pop(Jitter.Below(LowPops) + before / FallenPerStep), ref nextFallen, NoteRest, FallenVolume);

    public static void PlayFall(int count) => ZNSoundHelper.Play(count < BigFall ? "bubble_fall" : "bubbles_tumble");

    public static void PlayGreatShot(int grade)
    {
        nextStreak = Time.UnscaledNow + RunRest;
        ZNSoundHelper.Play($"shot_great_{grade}");
    }

    /// <summary>Left out where a great shot has just had a run of its own.</summary>
    public static void PlayStreak(int steps) => PlayRested($"streak_up_{steps}", ref nextStreak, rest: 0);

    public static void PlayAimTick() => PlayRested("aim_tick", ref nextTick, TickRest);

    public static void PlayCheer() => PlayRested("quib_happy", ref nextCheer, CheerRest);

    /// <inheritdoc cref="PlayPop"/>
    public static bool PlayBonus(int step) =>
        PlayRested($"move_bonus_{Math.Min(step + 1, Bonuses):00}", ref nextBonus, BonusRest);

    /// <summary>Never the same voice twice running.</summary>
    public static string Baby()
    {
        lastBaby = (lastBaby + 1 + Jitter.Below(BabyVoices - 1)) % BabyVoices;
        return $"baby_saved_{lastBaby + 1}";
    }

    /// <summary>Once for all of a kind, and softly: it comes after every shot.</summary>
    public static void PlayTurning(BubbleType type) => ZNSoundHelper.PlayOnce(type switch
    {
        BubbleType.Morph => "morph_turn",
        BubbleType.GhostEnable or BubbleType.GhostDisable => "ghost_turn",
        _ => "spike_turn",
    }, volume: 0.6f);

    /// <summary>Noises vary a little in pitch; notes must not.</summary>
    public static void PlayNoise(string name, float volume = 1) =>
        ZNSoundHelper.Play(name, volume, pitch: 1 + Jitter.Around(0.03f));

    static string Pop(int step) => $"bubble_pop_{Math.Min(step + 1, Pops):00}";

    static bool PlayRested(string name, ref double next, float rest, float volume = 1)
    {
        if (Time.UnscaledNow < next)
        {
            return false;
        }

        next = Time.UnscaledNow + rest;
        ZNSoundHelper.Play(name, volume);
        return true;
    }
}
