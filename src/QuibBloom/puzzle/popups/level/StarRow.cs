/*
 * Each star is a child of its hollow and so shares its place, size and tilt; Show only has to
 * switch the stars on from the left.
 */
namespace QuibBloom;

/// <summary>Three hollows in an arch, and the stars that fill them.</summary>
public sealed class StarRow : SceneObject
{
    public StarRow()
    {
        Hollows = [Hollow(-1.42f, -0.14f, 1, 10), Hollow(0, 0.08f, 1.22f, 0), Hollow(1.42f, -0.14f, 1, -10)];
        Stars = Array.ConvertAll(Hollows, hollow => hollow.Add(new Sprite("star")));
        Children.Add(Hollows);
    }

    public Sprite[] Hollows { get; }

    public Sprite[] Stars { get; }

    /// <summary>
    /// A count of 2 lights places 0 and 1; zero or less lights none, three or more all.
    /// </summary>
    public void Show(int count)
    {
        for (var place = 0; place < Stars.Length; place++)
        {
            Stars[place].Active = place < count;
            Stars[place].Zoom = 1;
        }
    }

    static Sprite Hollow(float x, float y, float zoom, float tilt) =>
        new("bg_star") { Position = new(x, y), Zoom = zoom, Rotation = tilt };
}
