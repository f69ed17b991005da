namespace QuibBloom;

/// <summary>
/// The beaten wolf: he hangs in the air until he looks down, plummets, lands flat, sees stars and bounds off.
/// The origin is under his haunches.
/// </summary>
internal sealed class WolfFall : SceneObject
{
    /// <summary>Hanging and falling together end on the drum of his sound.</summary>
    const float Hang = 0.55f;
    const float Plummet = 0.35f;
    const float Daze = 1.15f;
    const float Flight = 0.4f;
    const float FaceY = 2.15f;
    const int StarCount = 4;

    static readonly Vector2 Landing = new(2.75f, 2.1f);

    readonly SceneObject body = new("Body");
    readonly Sprite face = new("wolf-hit") { Y = FaceY };
    readonly Sprite shadow = new("shadow") { Size = new(4.2f, 1.1f), Position = Landing, Zoom = 0 };
    readonly SceneObject stars = new("Stars") { Y = FaceY + 1.25f, Active = false };

    /// <param name="from">The middle of his den.</param>
    /// <param name="landed">Called with the place of the thud.</param>
    public WolfFall(Vector2 from, Action<Vector2> landed)
    {
        Wide = true;
        body.Position = from - new Vector2(0, FaceY);
        body.Children.Add([new Sprite("wolf-haunches") { Y = FaceY - 1.5f }, face, stars]);
        stars.Children.Add(Enumerable.Range(0, StarCount).Select(_ => new Sprite("star") { Width = 0.55f }));
        stars.Components.Add(new Ticker(Circle));
        Children.Add([shadow, body]);
        body.PunchRotation(9, Hang, swings: 7);
        new Sequence()
            .Append(body.MoveBy(new(0, 0.7f), Hang).Ease(Ease.OutCubic))
            .Join(body.ScaleTo(1.25f, Hang / 2).Ease(Ease.OutBack, 2.5f))
            .Append(body.MoveTo(Landing, Plummet).Ease(Ease.InQuad))
            .Join(body.ScaleTo(new Vector2(0.85f, 1.5f), Plummet).Ease(Ease.InQuad))
            .Join(shadow.ScaleTo(1, Plummet))
            .CallAt(Hang + Plummet, () =>
            {
                face.Image = "wolf-dazed";
                stars.Active = true;
                landed(Landing);
            })
            .Append(body.ScaleTo(new Vector2(1.7f, 0.42f), 0.05f))
            .Wait(0.12f)
            .Append(body.ScaleTo(1.1f, Daze).Ease(Ease.OutElastic))
            .Append(body.ArcTo(Landing + new Vector2(6, 0), 2, Flight).Ease(Ease.Linear))
            .Join(body.RotateTo(-50, Flight))
            .Join(body.FadeTo(0, Flight).Ease(Ease.InCubic))
            .Join(shadow.ScaleTo(0, Flight / 2))
            .Target(this)
            .Then(Destroy);
    }

    void Circle()
    {
        for (var i = 0; i < StarCount; i++)
        {
            var (sin, cos) = MathF.SinCos((float)(Time.Now % 3600) * 7 + i * MathF.Tau / StarCount);
            stars.Children[i].Position = new(1.25f * cos, 0.3f * sin);
            stars.Children[i].Zoom = 1 - 0.25f * sin;
        }
    }
}
