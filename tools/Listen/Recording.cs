using Synth.Signal;

namespace Listen;

/// <summary>Writes down what a headless game plays, and mixes all or some of it again as the game's own mixer does.</summary>
sealed class Recording
{
    const int StepFrames = Mixer.Rate / Time.StepsPerSecond;

    readonly HeadlessHost host;
    readonly List<Part> parts = [];
    string passage = "";
    int step;

    public Recording(HeadlessHost host)
    {
        this.host = host;
        Audio.Recorder = voice => parts.Add(new(voice, step, passage));
    }

    public IReadOnlyList<Part> Parts => parts;

    /// <summary>What follows is told apart from what was before.</summary>
    public void Begin(string name) => passage = name;

    public void Run(double seconds) => Until(() => false, seconds);

    public void Until(Func<bool> isOver, double seconds = 300)
    {
        for (var last = step + seconds * Time.StepsPerSecond; !isOver() && step < last; step++)
        {
            host.Step();
            parts.ForEach(part => part.Follow());
        }
    }

    public Stereo Mix(Func<Part, bool> isHeard)
    {
        var mixer = new Mixer();
        var sounding = new List<(Part Part, Voice Voice)>();
        var sound = new Stereo(step * StepFrames);
        var block = new Vector2[StepFrames];
        var heard = parts.Where(isHeard).ToLookup(part => part.Start);
        for (var now = 0; now < step; now++)
        {
            sounding.RemoveAll(pair => pair.Voice.IsOver);
            sounding.ForEach(pair => pair.Part.Lead(pair.Voice, now));

            foreach (var part in heard[now])
            {
                part.Clip.Decode();
                var voice = part.Again();
                sounding.Add((part, voice));
                mixer.Add(voice);
            }

            sounding.ForEach(pair => AwaitMusic(pair.Voice.Feed));
            mixer.Mix(block);
            for (var i = 0; i < StepFrames; i++)
            {
                sound.Left[now * StepFrames + i] = block[i].X;
                sound.Right[now * StepFrames + i] = block[i].Y;
            }
        }

        mixer.Close();
        return sound;
    }

    // This mix runs faster than time, and would leave behind the thread that decodes the music.
    static void AwaitMusic(Feed feed)
    {
        if (feed is MusicFeed { HasEnded: false } music)
        {
            SpinWait.SpinUntil(() => music.Ready > 2 * StepFrames, TimeSpan.FromSeconds(1));
        }
    }
}
