namespace QuibBloom;

/// <summary>The device and the cloud, with stars that fly from the one to the other for as long as they are linked.</summary>
sealed class SyncPicture : Space
{
    public const string Cloud = "sync-cloud";
    public const string Device = "sync-device";

    const float Apart = 2.3f;
    const float FlightSeconds = 2.1f;

    readonly Sprite cloud = new(Cloud) { X = Apart, Width = 3.1f };
    readonly Sprite mark = new() { Width = 1 };
    readonly Sprite[] stars = [.. Enumerable.Range(0, 3).Select(_ => new Sprite("star") { Width = 0.85f })];
    readonly SceneObject flight = new("Flight");

    public SyncPicture() : base(7.4f, 3)
    {
        cloud.AddComponent(new AnimateUpDown { offset = new(0, 0.08f) });
        flight.Children.Add(stars);
        Children.Add([flight, new Sprite(Device) { Position = new(-Apart, -0.2f), Width = 3 }, cloud, mark]);
        Components.Add(new Ticker(Fly));
        Show(isLinked: true);
    }

    /// <param name="isLinked">Whether progress travels.</param>
    /// <param name="sign">A picture that stands between the two.</param>
    public void Show(bool isLinked, string? sign = null)
    {
        flight.Active = isLinked;
        cloud.Alpha = isLinked ? 1 : 0.5f;
        mark.Image = sign;
        mark.Active = sign != null;
        mark.Y = isLinked ? -0.6f : 0;
    }

    void Fly()
    {
        foreach (var (i, star) in stars.Index())
        {
            var way = (float)((Time.Now / FlightSeconds + (double)i / stars.Length) % 1);
            var rise = MathF.Sin(way * MathF.PI);
            star.Position = new((2 * way - 1) * Apart, rise);
            star.Zoom = 0.4f + 0.6f * rise;
        }
    }
}
