/*
 * Tests how long an AudioSource plays, what stops it and how it treats a file that cannot be
 * decoded. The host runs time forward by set amounts, and IsPlaying is read around the expected
 * end. The last test also collects the host's errors.
 */
namespace Tests;

public class AudioSourceTests
{
    [Theory]
    [InlineData(1f, 1f)]
    [InlineData(2f, 1f)]
    [InlineData(1f, 0f)]
    public void PlaysForItsLengthOverItsPitchWhateverTheTimeScale(float pitch, float timeScale) => Fresh.Run(host =>
    {
        var clip = AudioClip.Find("level_clear")!;
        var source = World.Add(new SceneObject()).AddComponent(new AudioSource { Clip = clip, Pitch = pitch });
        // At scale 0 game time stands still, yet the sound must end on time.
        Time.Scale = timeScale;
        host.Run(5);

        source.Play();
        // Looks 0.05 seconds before and after the end: a clip of 2 seconds at pitch 2 should end
        // at 1, so it is checked at 0.95 and 1.05.
        host.Run(clip.Length / pitch - 0.05);
        Assert.True(source.IsPlaying);
        host.Run(0.1);

        Assert.False(source.IsPlaying);
        Assert.Null(clip.Samples);
    });

    [Fact]
    public void ALoopEndsWithItsObject() => Fresh.Run(host =>
    {
        var source = new AudioSource { Clip = AudioClip.Find("aim_tick"), Loop = true };
        World.Add(source.Object);
        source.Play();
        host.Run(3);
        Assert.True(source.IsPlaying);

        source.Object.Destroy();

        Assert.False(source.IsPlaying);
    });

    [Fact]
    public void ADamagedFileIsReportedOnceAndStaysSilent() => Fresh.Run(host =>
    {
        using var folder = new TempFolder();
        File.WriteAllBytes(folder.File("bad.ogg"), new byte[300]);
        var source = new AudioSource { Clip = new AudioClip(folder.File("bad.ogg")), Loop = true };

        source.Play();
        // The second try must add no second error, which Assert.Single checks.
        source.Play();

        Assert.False(source.IsPlaying);
        Assert.Contains("'bad' cannot be read", Assert.Single(host.TakeErrors()));
    });
}
