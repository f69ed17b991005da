/*
 * Draws one level of the map from its stored record and turns taps into calls on the map's scene
 * handler. SetData binds a level and places its box, then calls DoDataExchange, which can be
 * called again alone when the record has changed. Update only turns the highlight and rattles the
 * box. Taps go to OnClick_Self and OnClickEpisodeRewardBox, which read whichever level is bound at
 * that moment.
 */
namespace QuibBloom;

/// <summary>A level's button on the map, with its stars and, at an episode's end, the treasure box.</summary>
public sealed class LevelHandler : ZNRecycler
{
    internal const float NumberWidth = 1.12f;

    const float NextZoom = 1.14f;
    const float StarWidth = 0.68f;
    const float HighlightTurnPerSecond = 14;
    const float BoxWiggleDegrees = 6;
    const float BoxWaitSeconds = 0.5f;

    internal static readonly Vector2 IconPlace = new(0.72f, 0.5f);

    /// <summary>
    /// Static fields are set from top to bottom, so this must stay above the styles and dresses
    /// built from it.
    /// </summary>
    static readonly TextStyle Number = Lettering.Outlined(0.7f, Palette.Rust);
    static readonly TextStyle ClosedNumber = Number with { OutlineColor = Palette.Slate, FillBottom = null };
    static readonly TextStyle NextNumber = Number with { OutlineColor = Skin.Normal.Outline };
    static readonly Dress Plain = new("btn_level-on", "btn_level-off", Number);
    static readonly Dress Hard = new("btn_hard-on", "btn_hard-off", Number with { OutlineColor = Skin.Hard.Outline });
    static readonly Dress Wolf = new("btn_wolf-on", "btn_wolf-off", Number with { OutlineColor = Skin.Wolf.Outline });

    readonly Sprite shadow = new("level-highlight") { Zoom = 1.12f };
    readonly Sprite btnSprite = new();
    readonly Sprite bloom = new("level-next");
    readonly Sprite iconSprite = new() { Position = IconPlace, Zoom = 0.85f };
    readonly Label levelnum = new("", Number) { Y = 0.06f, MaxWidth = NumberWidth };
    readonly Sprite starBow = new("level-stars") { Y = -0.8f };
    readonly Sprite[] star = StarRow("level-star");
    readonly Sprite[] emptyStar = StarRow("level-star-empty");
    readonly GameButton button = new(new(1.85f, 1.7f));
    readonly Sprite boxSprite = new() { Width = 1.9f };
    readonly GameButton box = new(new(1.5f)) { Name = "TreasureBox", Sound = null };
    WorldSceneHandler worldSceneHandler = null!;

    public Data.Package package { get; private set; } = null!;
    public Data.Level level { get; private set; } = null!;

    public void SetData(Data.Level level, WorldSceneHandler sceneHandler)
    {
        // Level and package are set first, because ShutBox and DoDataExchange read them.
        this.level = level;
        package = LevelTool.GetPack(level);
        worldSceneHandler = sceneHandler;
        // Level numbers count from 0, so level 0 shows "1".
        levelnum.Text = $"{level.levelNumber + 1}";
        button.Name = $"Level {levelnum.Text}";
        // The box stands at an episode's last level from before it is won until its reward has
        // been taken.
        box.Active = LevelTool.IsLastLevelInPack(level) && !level.record.isGainReward;
        if (box.Active)
        {
            ShutBox();
            // The side follows from the object's position, so the object must be in its place
            // before SetData is called.
            box.Position = BoxOffset(Object.Position);
            AddRewardBoxButton();
        }

        DoDataExchange();
    }

    public void DoDataExchange()
    {
        var record = level.record;
        var goal = level.clearCondition;
        var isNext = level == LevelTool.GetFirstUnClearedLevel();
        var isOpen = record.isClear || isNext;
        // Hard comes before wolf: a hard level with a wolf goal wears the hard dress, though its
        // icon is still the wolf's.
        var dress = level.isHardLevel ? Hard : goal.isKillWolf ? Wolf : Plain;
        btnSprite.Image = isOpen ? dress.Open : dress.Closed;
        iconSprite.Image = $"icon_{MissionIconOf(level)}-{(isOpen ? "on" : "off")}";
        shadow.Active = isNext;
        button.Zoom = isNext ? NextZoom : 1;
        // The bloom stands in for the plain button only. A hard or wolf level that is next keeps
        // its own sprite, and stands out by its size and highlight.
        bloom.Active = isNext && !record.isClear && dress == Plain;
        btnSprite.Active = !bloom.Active;
        levelnum.Style = bloom.Active ? NextNumber : isOpen ? dress.Number : ClosedNumber;
        starBow.Active = record.isClear;
        for (var i = 0; i < star.Length; i++)
        {
            // With 2 stars on a won level, places 0 and 1 are filled and place 2 is empty. An
            // unwon level shows no empty stars.
            star[i].Active = i < record.starCount;
            emptyStar[i].Active = record.isClear && !star[i].Active;
        }
    }

    public void OnClick_Self()
    {
        if (!LevelTool.IsReached(level))
        {
            ShakeHead(button);
        }

        // Reached for closed levels too: after the shake, the map still hears of the tap.
        worldSceneHandler.OnClickLevel(level);
    }

    public void OnClickEpisodeRewardBox()
    {
        Debugger.Verbose("Called LevelHandler.OnClickEpisodeRewardBox");
        if (level.record.isClear && worldSceneHandler.EnableTouch)
        {
            ZNSoundHelper.Play("common_button");
            // The box is not hidden here. The map handler calls OpenBox once the popup has closed
            // and the reward is marked as taken.
            worldSceneHandler.QueueRewardBox(level);
        }
        else
        {
            ShakeHead(box);
        }
    }

    /// <summary>
    /// Binding another level keeps the handler that is already there, which is enough because it
    /// reads the level at the tap.
    /// </summary>
    public void AddRewardBoxButton() => box.Clicked ??= OnClickEpisodeRewardBox;

    public void OpenBox() => box.Active = false;

    /// <summary>Shows the box shut, and gives the player a moment to see it.</summary>
    public IEnumerator coTresureAnimation()
    {
        ShutBox();
        yield return Wait.Seconds(BoxWaitSeconds);
    }

    /// <summary>
    /// The first match wins, so a goal with several flags set shows the hat before the baby and the
    /// baby before the carrot.
    /// </summary>
    internal static string MissionIconOf(Data.Level level) => level.clearCondition switch
    {
        { isKillWolf: true } => "hat",
        { isGetBaby: true } => "baby",
        { isGetCarrot: true } => "carrot",
        _ => "bubble",
    };

    /// <summary>The box stands across the path from its button, clear of the badges at the sides.</summary>
    internal static Vector2 BoxOffset(Vector2 place) => new(place.X < 0 ? 3.3f : -3.3f, 0.3f);

    protected override void Build()
    {
        button.Clicked = OnClick_Self;
        button.Children.Add([btnSprite, bloom, levelnum, iconSprite, starBow, .. emptyStar, .. star]);
        box.Add(boxSprite);
        Object.Children.Add([shadow, box, button]);
        Object.Active = false;
    }

    // What is still closed answers a tap too.
    static void ShakeHead(GameButton closed)
    {
        // A second tap during a shake would otherwise start from a tilted button and compete with
        // the running tween.
        closed.KillTweens();
        closed.Rotation = 0;
        closed.PunchRotation(9, 0.45f, swings: 4);
    }

    void ShutBox() => boxSprite.Image = $"img_treasure_close_{package.boxState}";

    // A box that can be opened rattles now and then.
    protected override void Update()
    {
        // The remainder is taken before the cast to float, so the angle stays smooth however large
        // the time grows.
        shadow.Rotation = (float)(Time.Now * HighlightTurnPerSecond % 360);
        // It rattles for the first 0.5 of every 2 seconds. The sine makes 4 swings a second, so it
        // completes 2 and ends near 0 degrees, without a jump.
        var isRattling = box.Active && level.record.isClear && Time.Now % 2 < 0.5;
        boxSprite.Rotation = isRattling ? BoxWiggleDegrees * (float)Math.Sin(Time.Now % 2 * 4 * Math.Tau) : 0;
    }

    /// <summary>
    /// Places count from -1: that star gets x -0.57, y -0.71 and a tilt of -14, and place 0 gets x
    /// 0, y -0.83 and no tilt.
    /// </summary>
    internal static Sprite[] StarRow(string image) =>
    [
        .. Enumerable.Range(-1, LevelTool.MaxStars).Select(place => new Sprite(image)
        {
            Position = new(place * 0.57f, Math.Abs(place) * 0.12f - 0.83f),
            Rotation = place * 14,
            Width = StarWidth,
        }),
    ];

    sealed record Dress(string Open, string Closed, TextStyle Number);
}
