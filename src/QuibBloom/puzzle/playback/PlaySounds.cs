namespace QuibBloom;

/// <summary>The sounds that come in series.</summary>
internal static class PlaySounds
{
    const int Pops = 12;
    const int Bonuses = 8;
    const int BabyVoices = 5;

    static int lastBaby;

    /// <summary>Each step, from 0, is a note higher.</summary>
    public static string Pop(int step) => $"bubble_pop_{Math.Min(step + 1, Pops):00}";

    public static string MoveBonus(int step) => $"move_bonus_{Math.Min(step + 1, Bonuses):00}";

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
    public static void PlayNoise(string name) => ZNSoundHelper.Play(name, pitch: 1 + Jitter.Around(0.03f));
}
