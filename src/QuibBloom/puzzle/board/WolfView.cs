/*
 * Draws the wolf's face between the back and the front of his nest and animates it from a ticker
 * that runs Prowl. Laugh and Flinch put on a face through Pull, which notes in calmAt when it
 * ends, and Prowl then restores the calm one. IsPoised only sets the goal towards which the red
 * rays fade.
 */
namespace QuibBloom;

/// <summary>The wolf in his bramble den, over seven cells.</summary>
internal sealed class WolfView : SceneObject
{
    const float FaceZoom = 0.92f;
    const float MoodSeconds = 1;

    readonly Sprite face = new("wolf") { Zoom = FaceZoom };
    readonly Sprite menace = new("fx-rays") { Width = 5.2f, Tint = Palette.Red, Alpha = 0, Active = false };
    double calmAt;

    public WolfView()
    {
        Zoom = 0.96f;
        Add(new Sprite("wolf-nest"));
        Add(menace);
        Add(face);
        Add(new Sprite("wolf-nest-front"));
        Components.Add(new Ticker(Prowl));
    }

    /// <summary>He attacks after the next shot, and cannot hide his glee.</summary>
    public bool IsPoised { get; set; }

    public void Laugh()
    {
        IsPoised = false;
        Pull("wolf-laugh", MoodSeconds);
    }

    public void Flinch() => Pull("wolf-hit", MoodSeconds / 2);

    void Pull(string image, float seconds)
    {
        face.Image = image;
        calmAt = Time.Now + seconds;
        // Ends the swell of an earlier mood, which would otherwise go on changing the zoom set
        // below.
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
        // Covers 12% of the remaining way each time, so it nears 0 without reaching it. The
        // threshold below therefore turns the rays off, about 31 steps after full strength.
        menace.Alpha = float.Lerp(menace.Alpha, IsPoised ? 1 : 0, 0.12f);
        menace.Active = menace.Alpha > 0.02f;
        menace.Rotation += 40 * Time.Delta;
        face.Rotation = (float)(3 * Math.Sin(Time.Now * 1.1) + 7 * menace.Alpha * Math.Sin(Time.Now * 9));
    }
}
