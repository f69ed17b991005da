using Synth.Signal;
using Synth.Text;
using Synth.Voices;

namespace Synth.Rendering;

/// <summary>Turns a score into an endless loop: whatever rings past the end goes on at the start.</summary>
sealed class MusicRenderer(Instruments instruments)
{
    public const double LoudnessOfMusic = -20;
    /// <summary>The loop is cut a little before its first beat, where only old notes ring: the join stays unheard.</summary>
    const double EarliestCut = 0.16, LatestCut = 0.06;
    /// <summary>Players are never quite together (seconds).</summary>
    const double Looseness = 0.007;

    public Stereo Render(Score score)
    {
        var mix = new Stereo(Stereo.Samples(score.Beats * 60 / score.Tempo));
        var toRoom = new Stereo(mix.Length);
        foreach (var track in score.Tracks.Where(track => track.Notes.Count > 0))
        {
            track.Line.Do(() =>
            {
                var settings = instruments.With(track.Settings.Word("instrument", track.Name), track.Settings);
                settings.Ignore("instrument", "low", "shift", "tune");
                var level = settings.Number("level", 0);
                var pan = settings.Number("pan", 0);
                var room = settings.Number("room", 0.2);
                var held = settings.Number("held", 0.95);
                var part = Play(score, track, Voice.Create(settings), held);
                part.Scale(Decibel.ToGain(level - Loudness.Integrated(part)));
                mix.Add(part, 0, 1, pan);
                toRoom.Add(part, 0, room, pan);
            });
        }

        mix.Add(Room.Echo(toRoom, score.RoomSeconds, loop: true), 0, 1);
        Master.Loop(mix, LoudnessOfMusic);
        return mix.Rotated(QuietPlace(mix));
    }

    static Stereo Play(Score score, Track track, Voice voice, double held)
    {
        var part = new Stereo(Stereo.Samples(score.Beats * 60 / score.Tempo));
        var chance = new Random(track.Name.Length);
        var notes = track.Notes.Select((note, number) => (
            Start: score.SecondsAt(note.Start) + chance.NextDouble() * Looseness,
            Note: new Note(
                Pitch.Hertz(note.Pitch),
                (score.SecondsAt(note.Start + note.Length) - score.SecondsAt(note.Start)) * held,
                Math.Min(1, note.Strength * Accent(note.Start, score.BeatsInBar) * (0.95 + 0.1 * chance.NextDouble())),
                number)));
        foreach (var (start, sound) in notes.AsParallel().AsOrdered().Select(note => (note.Start, voice.Play(note.Note))))
        {
            part.Add(sound, Stereo.Samples(start), 1, wrap: true);
        }

        return part;
    }

    /// <summary>The first beat of a bar is a little stronger, the places between beats a little softer.</summary>
    static double Accent(double beat, int beatsInBar) =>
        beat % beatsInBar == 0 ? 1.04 : beat % 1 == 0 ? 0.97 : 0.9;

    /// <summary>Of all crossings of zero before the first beat, the one with the most even level around it.</summary>
    static int QuietPlace(Stereo loop)
    {
        var near = Stereo.Samples(0.05);
        return Enumerable.Range(loop.Length - Stereo.Samples(EarliestCut), Stereo.Samples(EarliestCut - LatestCut))
            .OrderBy(i => Math.Abs(loop.Left[i]) + Math.Abs(loop.Right[i])
                + Math.Abs(loop.Left[i - 1]) + Math.Abs(loop.Right[i - 1]))
            .Take(40)
            .MinBy(i => Math.Abs(Decibel.FromGain(Level(i) / Level(i - near))));

        double Level(int from) =>
            Enumerable.Range(from, near).Sum(i => Math.Abs(loop.Left[i % loop.Length]) + Math.Abs(loop.Right[i % loop.Length]));
    }
}
