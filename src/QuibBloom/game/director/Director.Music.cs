namespace QuibBloom;

public sealed partial class Director
{
    public const string MainTheme = "bg_maintheme";

    const int MusicChannel = 0;
    const float MusicFadeSeconds = 0.5f;

    /// <summary>The piece that belongs to the scene; <see cref="BGMSetting"/> makes it heard.</summary>
    public static string bgmName { get; set; } = MainTheme;

    /// <summary>Follows the music switch. A piece that plays already goes on undisturbed.</summary>
    public static void BGMSetting()
    {
        if (!ZNSoundHelper.EnableBGM)
        {
            ZNSoundHelper.StopBGM(MusicChannel, useFade: true, MusicFadeSeconds);
        }
        else if (!ZNSoundHelper.IsPlaying(bgmName))
        {
            // The piece before is left to the channel, which fades it out.
            ZNSoundHelper.StopEffects();
            ZNSoundHelper.PlayBGM(bgmName, MusicChannel, loop: true, useFade: true);
        }
    }
}
