/*
 * Prints statistics for a composer to judge; nothing here passes or fails. The public Write
 * describes the whole score, hands each track marked as a tune to the private Write, and ends with
 * the clashes that Rubs finds across all pitched tracks.
 */
using Synth.Text;

namespace Synth.Measuring;

/// <summary>Tells in numbers whether a melody can be sung and fits its chords and the pops.</summary>
static class TuneReport
{
    /// <summary>The pops climb this scale: G A B D E.</summary>
    static readonly int[] PopScale = [7, 9, 11, 2, 4];

    public static void Write(Score score)
    {
        // Beats become seconds by the tempo: 64 beats at tempo 120 last 32 s.
        Console.WriteLine(
            $"{score.Name}: {score.Beats * 60 / score.Tempo:0.0} s, tempo {score.Tempo}, {score.Beats / score.BeatsInBar} bars");
        Console.WriteLine($"  form {string.Join(' ', score.Form.Select(part => $"{part.Section}({part.Bars})"))}");
        var chords = score.ChordOfBeat.Select(chord => chord.Name).ToList();
        Console.WriteLine($"  {chords.Distinct().Count()} chords: {string.Join(' ', chords.Distinct())}");
        foreach (var track in score.Tracks.Where(track => track.Settings.Word("tune", "no") == "yes"))
        {
            Write(score, track.Name, track.Notes);
        }

        // Made into a list so that the search runs once; the count covers all rubs, though at most
        // 12 are printed.
        var rubs = Rubs(score).ToList();
        Console.WriteLine($"  {rubs.Count} rubs {string.Join("; ", rubs.Take(12))}");
    }

    /// <summary>Notes a semitone (or an octave and a semitone) apart that sound together for half a beat or longer.</summary>
    static IEnumerable<string> Rubs(Score score)
    {
        // Tracks that stay on one pitch are percussion.
        var notes = score.Tracks.Where(track => track.Notes.DistinctBy(note => note.Pitch).Count() > 1)
            .SelectMany(track => track.Notes.Select(note => (track.Name, Note: note))).ToList();
        foreach (var (highName, high) in notes)
        {
            // The difference is signed, so each clashing pair is found once, from its higher note.
            foreach (var (lowName, low) in notes.Where(other => high.Pitch - other.Note.Pitch is 1 or 13))
            {
                // The earlier end minus the later start, negative if the notes never meet. Beats 2
                // to 3 against 2.5 to 4.5 give 0.5, which just counts.
                var together = Math.Min(high.Start + high.Length, low.Start + low.Length) - Math.Max(high.Start, low.Start);
                if (together >= 0.5)
                {
                    // The cast cuts to a whole beat before the division: beat 9.5 in bars of four
                    // gives 9 / 4 + 1 = bar 3.
                    yield return $"bar {(int)Math.Max(high.Start, low.Start) / score.BeatsInBar + 1} " +
                        $"{highName} {Pitch.Name(high.Pitch)} on {lowName} {Pitch.Name(low.Pitch)}";
                }
            }
        }
    }

    static void Write(Score score, string name, List<ScoreNote> notes)
    {
        // Of notes struck together the highest carries the tune.
        var tune = notes.GroupBy(note => note.Start).Select(together => together.MaxBy(note => note.Pitch))
            .OrderBy(note => note.Start).ToList();
        // A single note has no leap to measure.
        if (tune.Count < 2)
        {
            return;
        }

        var leaps = tune.Zip(tune.Skip(1), (from, to) => Math.Abs(to.Pitch - from.Pitch)).ToList();
        // Strong notes begin a bar or last at least 1.5 beats; these are the ones checked against
        // the chord.
        var strong = tune.Where(note => note.Start % score.BeatsInBar == 0 || note.Length >= 1.5).ToList();
        // A bar's rhythm is the text of its start times, such as "0.00 1.00 1.50", so bars with
        // equal starts match whatever their pitches and lengths.
        var bars = tune.GroupBy(note => (int)note.Start / score.BeatsInBar)
            .Select(bar => string.Join(' ', bar.Select(note => $"{note.Start % score.BeatsInBar:0.00}"))).ToList();
        Console.WriteLine(
            $"  {name,-10} {tune.Count,3} notes, {Pitch.Name(tune.Min(n => n.Pitch))} to {Pitch.Name(tune.Max(n => n.Pitch))}; " +
            $"steps and thirds {Share(leaps, leap => leap <= 4)}, leaps over an octave {leaps.Count(leap => leap > 12)}; " +
            $"strong notes in the chord {Share(strong, note => score.ChordOfBeat[(int)note.Start].Contains(note.Pitch))}; " +
            $"rhythms that return {Share(bars, bar => bars.Count(other => other == bar) > 1)}; " +
            $"in the pops' scale {Share(tune, note => PopScale.Contains(note.Pitch % 12))}; " +
            $"sounding {tune.Sum(note => note.Length) / score.Beats:0%} of the time");
    }

    /// <summary>
    /// The lower bound of 1 keeps an empty list from dividing by zero; it yields 0%.
    /// </summary>
    static string Share<T>(List<T> all, Func<T, bool> fits) => $"{(double)all.Count(fits) / Math.Max(1, all.Count):0%}";
}
