/*
 * Fills the land on both sides out to Reach, with the same chance, taken and nextLandmark as the
 * rest of the planting. A landmark that finds no room is tried again one unit higher; a planted
 * one switches sides and leaves a gap.
 */
namespace QuibBloom;

// The land beside the playfield, which only wide windows show.
sealed partial class Planter
{
    const float Reach = 3.2f * View.Width;
    const float LandmarkGap = 6.5f;

    // Landmarks first, each in a clearing. Groves and glades then follow two slow waves, so that the rows do not show.
    void PlantOutskirts()
    {
        const float cell = 2.1f;
        var side = 1;
        for (var y = 2f; y < plan.Length; y++)
        {
            var kind = plan.Kit.Landmarks[nextLandmark % plan.Kit.Landmarks.Length];
            if (TryPlant(kind, new(side * Between(Edge + 3.5f, Edge + 10), y), 1.1f, spacing: 1))
            {
                nextLandmark++;
                side = -side;
                y += LandmarkGap;
            }
        }

        // Only what is reserved by now keeps groves and glades away. Their props are not added to
        // taken, so they may overlap each other.
        var clearings = taken.ToArray();
        for (var y = 1.4f; y < plan.Length; y += cell * 0.8f)
        {
            for (var x = -Reach; x < Reach; x += cell)
            {
                var foot = new Vector2(x + Between(-0.7f, 0.7f), y + Between(0, 1));
                var thickness = MathF.Sin(x * 0.55f + plan.Slot * 2 + MathF.Sin(y * 0.4f) * 2) + MathF.Sin(y * 0.5f + x * 0.2f);
                var isGrove = thickness > 0.15f;
                if (Math.Abs(foot.X) > Edge + 1.7f && !IsOnCrossing(foot, foot.Y) && (isGrove || chance.Next(3) == 0))
                {
                    var kind = isGrove ? PickTall() : Region.Small[chance.Next(Region.Small.Length)];
                    var prop = Make(kind, foot, Between(0.85f, 1.12f));
                    // The area is shrunk by 0.3, so a picture's rim may reach into a clearing.
                    if (!Array.Exists(clearings, prop.Area.Grow(-0.3f).Overlaps))
                    {
                        props.Add(prop);
                    }
                }
            }
        }
    }
}
