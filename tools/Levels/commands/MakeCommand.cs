namespace Levels;

/// <summary>Writes the level texts that a maker gives for their places.</summary>
static class MakeCommand
{
    public static int Run(List<Place> places, Func<LevelPlan, Level> make)
    {
        foreach (var (place, level) in Workers.Map(places, place => (place, make(new LevelPlan(place)))))
        {
            level.num = place.Index;
            place.Folder.Write((place.Index, level));
            var clear = level.clearCondition;
            Console.WriteLine($"{place,5}  {clear.GetMission(),-9} {clear.moveCount,3} moves  {place.File}");
        }

        return 0;
    }
}
