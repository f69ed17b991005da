/*
 * Surveys the given levels on the workers, prints a row for each as soon as it is known, and then
 * has Summary print its tables. Faults come from the survey itself, from the search for twins and
 * from the tables; their sum decides the exit code.
 */
namespace Levels;

/// <summary>Prints how each level plays, then the curve and the kinds, and fails on any fault.</summary>
static class CheckCommand
{
    /// <summary>
    /// The sign of the seed is dropped, so 5 and -5 play the same games.
    /// </summary>
    public static int Run(List<Place> places, int seed = 0)
    {
        Console.WriteLine("level  mission    moves  shots  games    won  wanted  sloppy straight  dead  2/3 stars  star scores");
        // Views of all places, not just the requested ones, so that checking a single level still
        // finds its twin elsewhere.
        var views = FirstView.Of(Place.All);
        List<Survey> surveys = [];
        var firstSeed = Survey.FirstSeed + Math.Abs(seed);
        foreach (var survey in Workers.Map(places, place => new Survey(place.Load(), new(place), firstSeed)))
        {
            var place = survey.Plan.Place;
            if (views[place].FindTwin(place, views) is { } twin)
            {
                // Must come before the row is printed and the faults are counted.
                survey.Faults.Add($"opens like {twin}");
            }

            // With no faults the join yields the bare row; with two, each follows it after its own
            // "FAULT:".
            Console.WriteLine(string.Join("  FAULT: ", survey.Faults.Prepend($"{place,5}  {Describe(survey)}")));
            surveys.Add(survey);
        }

        Summary.PrintCurve(surveys);
        // A level counts once however many faults it has; kinds, runs and dead turns add theirs.
        // The calls also print their tables, in this order.
        var faults = surveys.Count(survey => survey.Faults.Count > 0) + Summary.PrintKinds(surveys)
            + Summary.PrintRuns(surveys) + Summary.PrintDeadTurns(surveys);
        Console.WriteLine($"\n{places.Count} levels: {faults} out of range or faulty.");
        return faults == 0 ? 0 : 1;
    }

    static string Describe(Survey survey) =>
        $"{survey.Level.clearCondition.GetMission(),-9}{(survey.Level.isHardLevel ? '!' : ' ')} {survey.Moves,5}  "
        + $"{survey.Shots,5}  {survey.Games.Count,5} {survey.Rate,6:0.0%}  {survey.Wanted,-7} "
        + $"{survey.Sloppy,6:0%} {survey.Straight,8:0%} {survey.Poor.DeadShare,5:0%}  "
        + $"{survey.ShareWith(2),4:0%} {survey.ShareWith(3),4:0%}  {string.Join(' ', survey.Level.boardCondition.starScore!)}";
}
