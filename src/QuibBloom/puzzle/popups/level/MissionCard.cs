/*
 * Picks the background, picture and sentence for a level from its MissionStory. The card serves
 * both before a level and after a win: isWon decides between the goal and the won sentence. The
 * picture and the two animated groups are built up front, and Show leaves exactly one of the three
 * active.
 */
namespace QuibBloom;

/// <summary>A view into the level's world with the mission's picture on the left and a sentence on the right.</summary>
public sealed class MissionCard : Sprite
{
    const float PictureX = -1.95f;

    readonly Sprite picture = new() { Position = new(PictureX, -0.08f), Width = 3.3f };
    readonly Label text = new("", Lettering.OnPicture) { Position = new(1.62f, 0.05f), MaxWidth = 3.5f, MaxHeight = 2.3f };

    readonly SceneObject freedBabies = new("Freed babies")
    {
        X = PictureX,
        Children = { Baby(-0.92f, 0.3f, 1.55f, 0.47f), Baby(0.92f, 0.4f, 1.5f, 0.55f), Baby(0, -0.45f, 2.1f, 0.4f) },
    };

    readonly SceneObject beatenWolf = new("Beaten wolf")
    {
        X = PictureX,
        Zoom = 0.9f,
        Children = { new Sprite("wolf-nest"), new Sprite("wolf-hit") { Y = 0.08f, Zoom = 0.92f }, new Sprite("wolf-nest-front") },
    };

    public MissionCard() : base("bg_cha-quib")
    {
        picture.Components.Add(new AnimateUpDown { offset = new(0, 0.08f), duration = 1.2f });
        Children.Add([picture, freedBabies, beatenWolf, text]);
    }

    public void Show(Data.Level level, bool isWon)
    {
        var story = MissionStory.Of(level);
        var world = LevelTool.IsEventLevel(level) ? "christmas" : $"{LevelTool.GetPack(level).GetTheme()}";
        // Only the forest uses the mission's own scenery. Elsewhere the image is named after the
        // world, as in bg_cha-christmas for an event level.
        Image = world == nameof(Theme.forest) ? story.Scenery : $"bg_cha-{world}";
        picture.Image = story.Picture;
        freedBabies.Active = isWon && story.Mission == Mission.GetBaby;
        beatenWolf.Active = isWon && story.Mission == Mission.KillWolf;
        picture.Active = !freedBabies.Active && !beatenWolf.Active;

        var sentence = isWon ? story.Won : story.Goal;
        // Stresses the last line only. "You saved all the\nbaby quibs!" breaks at index 17, so the
        // tag goes in at 18. Without a break LastIndexOf gives -1, the tag goes in at 0, and the
        // sentence may wrap.
        var lastLine = sentence.LastIndexOf('\n') + 1;
        text.Text = sentence.Insert(lastLine, Lettering.Stress);
        text.Wraps = lastLine == 0;
        text.Style = text.Style with { OutlineColor = (story.Mission == Mission.KillWolf ? Skin.Wolf : Skin.Normal).Outline };
    }

    /// <summary>
    /// The tilt follows from x: 0.92 gives about -11, and the middle baby at 0 stands upright.
    /// </summary>
    static Sprite Baby(float x, float y, float width, float hopSeconds) => new("baby-happy")
    {
        Position = new(x, y),
        Width = width,
        Rotation = -12 * x,
        Components = { new AnimateUpDown { offset = new(0, 0.28f), duration = hopSeconds } },
    };
}
