namespace QuibBloom;

/// <summary>The wolf in his bramble den, over seven cells.</summary>
internal sealed class WolfView : SceneObject
{
    const float FaceZoom = 0.92f;
    const float MoodSeconds = 1;

    readonly Sprite face = new("wolf") { Zoom = FaceZoom };
    double calmAt;

    public WolfView()
    {
        Zoom = 0.96f;
        Add(new Sprite("wolf-nest"));
        Add(face);
        Add(new Sprite("wolf-nest-front"));
        Components.Add(new Ticker(Prowl));
    }

    public void Laugh() => Pull("wolf-laugh", MoodSeconds);

    public void Flinch() => Pull("wolf-hit", MoodSeconds / 2);

    public void Fall() => Pull("wolf-hit", float.PositiveInfinity);

    void Pull(string image, float seconds)
    {
        face.Image = image;
        calmAt = Time.Now + seconds;
        face.KillTweens();
        face.Zoom = FaceZoom * 1.14f;
        face.ScaleTo(FaceZoom, 0.5f).Ease(Ease.OutElastic);
    }

    void Prowl()
    {
        var isCalm = Time.Now >= calmAt;
        if (isCalm && face.Image != "wolf")
        {
            face.Image = "wolf";
        }

        face.Y = 0.08f + (float)(isCalm ? 0.03 * Math.Sin(Time.Now * 2.2) : 0.04 * Math.Sin(Time.Now * 28));
        face.Rotation = 3 * (float)Math.Sin(Time.Now * 1.1);
    }
}
