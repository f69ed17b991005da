namespace QuibBloom;

/// <summary>The winter night around the challenge's path, and at its end the babies, their home and the present.</summary>
sealed class ChallengeScenery : SceneObject
{
    const float Horizon = 4.6f;
    const float WoodReach = 36;

    // The pictures beside the ground lie a hair over it, or rounding would open a line.
    const float SideEdge = View.Width / 2 - 0.03f;

    static readonly Color Zenith = Color.Hex(0x0b1238), DeepSnow = Color.Hex(0x5467b0);
    static readonly Art Side = Art.Get("challenge-side")!;
    static readonly Vector2 BoxPlace = new(-2.5f, 4.3f);
    static readonly Vector2[] BabyPlaces = [new(-4.1f, 3.9f), new(-3.2f, 3.1f), new(-4.3f, 5.2f)];

    public readonly ShadowedObject reward = new() { Position = BoxPlace };
    public readonly Sprite rewardEffect = new("level-highlight") { Position = BoxPlace, Width = 4.6f };

    readonly SceneObject beforeBabies = Babies("cha_phd-babyquib_holiday", new(0.035f, 0), seconds: 0.07f);
    readonly SceneObject afterBabies = Babies("baby-happy", new(0, 0.35f), seconds: 0.3f);

    public ChallengeScenery()
    {
        rewardEffect.Components.Add(new RotationLoop { speed = -0.2f });
        reward.Dimmed.Add(new Sprite("img_treasure_close_3") { Width = 2.3f });
        var cabin = new Sprite("challenge-cabin") { Position = new(0.9f, 5.85f), Width = 3.3f };
        Children.Add([new Sprite("challenge-ground"), .. Wood(), cabin]);
        Children.Add([rewardEffect, reward, beforeBabies, afterBabies]);
    }

    public void ShowBabies(bool areSaved)
    {
        beforeBabies.Active = !areSaved;
        afterBabies.Active = areSaved;
    }

    // Sky and snow go on where a very tall window outgrows the picture, and the hills as far as a wide one reaches.
    protected override void Draw(Painter painter)
    {
        var window = Landscape.WindowFrom(this);
        var edge = View.MaxHeight / 2 - 0.1f;
        painter.Fill(window with { Bottom = Math.Min(edge, window.Top) }, Zenith);
        painter.Fill(window with { Top = Math.Max(-edge, window.Bottom) }, DeepSnow);
        DrawHills(painter, sign: -1, stretch: 1.7f, -window.Left);
        DrawHills(painter, sign: 1, stretch: 1.4f, window.Right);
    }

    // Every second picture is mirrored, so that each goes on where the one before ends.
    static void DrawHills(Painter painter, int sign, float stretch, float reach)
    {
        var width = Side.Size.X * stretch;
        for (var near = SideEdge; near < reach; near += width - 0.03f)
        {
            painter.Picture(Side, new(sign * (near + width / 2), 0), new(sign * stretch, 1), 0, Color.White);
            stretch = -stretch;
        }
    }

    // For wide windows: firs in loose groups, smaller towards the horizon.
    static IEnumerable<Sprite> Wood()
    {
        var chance = new Random(4);
        for (var y = Horizon; y > -View.MinHeight / 2 - 1; y -= 1.3f)
        {
            var nearness = (Horizon - y) / View.MinHeight;
            for (var x = -WoodReach; x < WoodReach; x += 1.2f + chance.NextSingle() * 2)
            {
                if (Math.Abs(x) > View.Width / 2 + 1.3f && MathF.Sin(x * 0.5f + y * 0.3f) + MathF.Sin(y * 0.7f - x * 0.2f) > 0)
                {
                    yield return new("challenge-tree")
                    {
                        Position = new(x, y - chance.NextSingle()),
                        Pivot = new(0.5f, 0.05f),
                        Width = 1.5f + nearness * 1.2f + chance.NextSingle() * 0.4f,
                    };
                }
            }
        }
    }

    static SceneObject Babies(string picture, Vector2 motion, float seconds)
    {
        var group = new SceneObject(picture);
        foreach (var (index, place) in BabyPlaces.Index())
        {
            var loop = new AnimateUpDown { offset = motion, duration = seconds * (1 + 0.15f * index) };
            group.Add(new Sprite(picture) { Position = place, Width = 1.25f, Components = { loop } });
        }

        return group;
    }
}
