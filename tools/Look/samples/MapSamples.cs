/*
 * Every sample goes through Enter, which starts the game, gives stars to the levels passed and
 * opens the map. A Param can point the map at a level other than the next one, far ahead or
 * behind. Box enters the map twice, and Arrival runs on.
 */
using Tests;

namespace Look;

/// <summary>The world map at several stages of the journey.</summary>
static class MapSamples
{
    [Sample("WorldScene")]
    static void Forest(HeadlessHost host) => Enter(host, 83);

    [Sample("WorldScene.Start")]
    static void Start(HeadlessHost host) => Enter(host, 2);

    [Sample("WorldScene.Ocean")]
    static void Ocean(HeadlessHost host) => Enter(host, 118);

    [Sample("WorldScene.Cave")]
    static void Cave(HeadlessHost host) => Enter(host, 158);

    [Sample("WorldScene.Gate")]
    static void Gate(HeadlessHost host) => Enter(host, 31);

    [Sample("WorldScene.Box")]
    static void Box(HeadlessHost host)
    {
        Enter(host, 21);
        LevelTool.AllLevels[19].record.isGainReward = false;
        // Index 19 is level 20, just before the next level. The map is entered again so that it is
        // built with the reward not yet gained.
        host.EnterMap(new() { levelIndex = 19 });
        host.Run(1.4);
    }

    [Sample("WorldScene.End")]
    static void End(HeadlessHost host) => Enter(host, LevelTool.AllLevels.Count);

    [Sample("WorldScene.Ahead")]
    static void Ahead(HeadlessHost host) => Enter(host, 12, new() { levelIndex = 85 });

    [Sample("WorldScene.Behind")]
    static void Behind(HeadlessHost host) => Enter(host, 300, new() { levelIndex = 9 });

    [Sample("WorldScene.Arrival")]
    static void Arrival(HeadlessHost host)
    {
        // Index 9 is level ten, so the move leads one level on, to 11.
        Enter(host, 11, new() { levelIndex = 9, isMove = true });
        host.Run(0.8);
    }

    [Sample("WorldScene.Ember")]
    static void Ember(HeadlessHost host) => Enter(host, 52);

    [Sample("WorldScene.Frost")]
    static void Frost(HeadlessHost host) => Enter(host, 131);

    [Sample("WorldScene.Glade")]
    static void Glade(HeadlessHost host) => Enter(host, 75);

    public static void Enter(HeadlessHost host, int nextLevel, WorldSceneHandler.Param? param = null)
    {
        host.StartAt(nextLevel);
        foreach (var level in LevelTool.AllLevels.Take(nextLevel - 1))
        {
            // Varies the stars in a cycle of five: levels 1 to 5 lose 1, 2, 0, 1 and 0 from the
            // maximum. For level 2, 14 % 5 is 4, and half of that is 2.
            level.record.starCount = LevelTool.MaxStars - level.levelNumber * 7 % 5 / 2;
        }

        host.EnterMap(param);
        host.Run(0.4);
    }
}
