namespace Listen;

/// <summary>One sounding of a clip, with its volume and pitch at each step.</summary>
sealed class Part(Voice voice, int start, string passage)
{
    readonly List<(float Volume, float Pitch, bool Stopped)> course = [];

    public AudioClip Clip => voice.Clip;
    public int Start => start;
    public string Passage => passage;
    public bool IsMusic => voice.IsMusic;

    /// <summary>The numbered sounds of a series go by one name. Those that are turned down are named apart.</summary>
    public string Name => Clip.Name.TrimEnd([.. "_0123456789"]) + (course[0].Volume < 1 ? " (soft)" : "");

    public void Follow() => course.Add((voice.Volume, voice.Pitch, voice.Stopped));

    public Voice Again()
    {
        var again = new Voice(Clip, voice.Feed.Loop);
        Lead(again, start);
        return again;
    }

    public void Lead(Voice other, int step) => (other.Volume, other.Pitch, other.Stopped) = course[step - start];
}
