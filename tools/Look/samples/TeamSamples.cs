using QorvPlatform.Tessar.Ui;

namespace Look;

static class TeamSamples
{
    [Sample("TeamBadges")]
    static void Badges(HeadlessHost host)
    {
        World.Add(new Box(new(40), Palette.Cream));
        World.Add(new Grid(8, new(1.35f)) { Children = { TeamBadges.Define().Select(name => new Sprite(name) { Width = 1.28f }) } });
        host.Step();
    }
}
