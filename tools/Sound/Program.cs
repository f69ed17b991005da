/*
 * Runs one command and turns its outcome into the exit code: 0 for success, 1 for misses in the
 * measuring, faulty recipes or an unknown command. Relative paths start from the working
 * directory, which must hold sounds/.
 */
using Synth.Measuring;
using Synth.Rendering;
using Synth.Text;

const double EffectQuality = 6, MusicQuality = 2.4;

var command = args.FirstOrDefault();
// Found at any position among the words, so "out=/tmp/a" gives "/tmp/a".
var folder = args.FirstOrDefault(word => word.StartsWith("out="))?["out=".Length..] ?? "../../assets/sound";
var names = args.Skip(1).Where(word => !word.StartsWith("out=")).ToList();

try
{
    return command switch
    {
        "render" => Render(),
        "measure" => Measure(),
        "tunes" => DescribeTunes(),
        _ => Help()
    };
}
catch (Exception mistake) when (mistake is InvalidDataException or AggregateException { InnerException: InvalidDataException })
{
    // Parallel.ForEach wraps a recipe's mistake in an AggregateException, so the inner message is
    // the one worth showing.
    Console.Error.WriteLine((mistake.InnerException ?? mistake).Message);
    return 1;
}

int Render()
{
    Directory.CreateDirectory(folder);
    var instruments = new Instruments("sounds/instruments.txt");
    var effects = new EffectRenderer(instruments);
    var music = new MusicRenderer(instruments);
    Parallel.ForEach(new EffectBook("sounds").Effects.Where(effect => Wanted(effect.Name)), effect =>
        Encoder.Write(effects.Render(effect), PathOf(effect.Name), EffectQuality));
    // Scores go one after the other, since the renderer already plays the notes of a track in
    // parallel.
    foreach (var score in Scores().Where(score => Wanted(score.Name)))
    {
        Encoder.Write(music.Render(score), PathOf(score.Name), MusicQuality);
    }

    return 0;
}

int Measure()
{
    var misses = new Report(folder).Write(new EffectBook("sounds").Effects, Scores().Select(score => score.Name));
    return misses == 0 ? 0 : 1;
}

int DescribeTunes()
{
    foreach (var score in Scores())
    {
        TuneReport.Write(score);
    }

    return 0;
}

int Help()
{
    Console.WriteLine("""
        dotnet run --project tools/Sound -- COMMAND
          render [name...]   makes Ogg files of all sounds, or of those whose names begin so
          measure            measures the Ogg files and marks misses with '!'
          tunes              describes the melodies and harmonies of the music
        The recipes are read from sounds/. The files are in assets/sound, or where out=FOLDER says.
        """);
    return 1;
}

// Each enumeration reads and parses the files again, sorted by path so that the output keeps its
// order.
IEnumerable<Score> Scores() => Directory.GetFiles("sounds/music", "*.txt").Order().Select(path => new Score(path));

// Names are beginnings: "pop" picks "pop1" and "popping". Without names everything is wanted.
bool Wanted(string name) => names.Count == 0 || names.Any(name.StartsWith);

string PathOf(string name) => Path.Combine(folder, name + ".ogg");
