/*
 * Generates levels anew or measures existing ones again, and writes each to its place's folder.
 * The workers do the slow part, while results are taken and written one by one in the order of the
 * places.
 */
using System.Collections.Frozen;

namespace Levels;

/// <summary>Writes level texts.</summary>
static class MakeCommand
{
    public static int Make(List<Place> places)
    {
        // Levels about to be replaced do not count as twins. The workers share this frozen set;
        // the growing copy below belongs to the loop alone.
        var kept = FirstView.Of(Place.All.Except(places)).ToFrozenDictionary();
        var views = kept.ToDictionary();
        var failed = false;
        foreach (var (plan, first) in Workers.Map(places, place => (new LevelPlan(place),
            Generator.Make(new(place), level => new FirstView(level).FindTwin(place, kept) == null))))
        {
            // Twins among the new ones are sorted out in order, so that the outcome does not depend on which worker was quicker.
            bool IsNew(Level level) => new FirstView(level).FindTwin(plan.Place, views) == null;
            // A null means that the generator failed even against the kept levels, so the stricter
            // test is not tried.
            if ((first == null || IsNew(first) ? first : Generator.Make(plan, IsNew)) is not { } level)
            {
                // The place keeps its old text, the others go on, and the exit code becomes 1.
                failed = true;
                continue;
            }

            // Later places are compared with this level too.
            views[plan.Place] = new FirstView(level);
            Write(plan.Place, level);
        }

        return failed ? 1 : 0;
    }

    public static int Tune(List<Place> places)
    {
        foreach (var (place, level) in Workers.Map(places, place => (place, Calibration.Tune(place.Load(), new(place)))))
        {
            Write(place, level);
        }

        return 0;
    }

    static void Write(Place place, Level level)
    {
        level.num = place.Index;
        place.Folder.Write((place.Index, level));
        var clear = level.clearCondition;
        Console.WriteLine($"{place,5}  {clear.GetMission(),-9} {clear.moveCount,3} moves  {place.File}");
    }
}
