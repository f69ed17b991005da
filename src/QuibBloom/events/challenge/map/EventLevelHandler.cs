/*
 * Shows one level as a button with its number, mission icon and stars, and hands that level to a
 * callback when tapped. Init must run before Refresh, which reads the level and index that Init
 * stores; after that, Refresh can be repeated whenever the record or
 * SeasonChallenge.CurrentLevelIndex changes. The button's pieces hang under Dimmed and darken
 * together, while the highlight stands beside it and keeps its colour.
 */
namespace QuibBloom;

/// <summary>A level's button on the challenge's map. Only that of the level to play next takes a tap.</summary>
public sealed class EventLevelHandler : ShadowedObject
{
    static readonly TextStyle defaultFontMat = Lettering.Outlined(0.7f, Palette.Rust);
    static readonly TextStyle shadowedFontMat = Lettering.Outlined(0.7f, Palette.Night) with { FillBottom = null };

    readonly Sprite[] stars = LevelHandler.StarRow("level-star-empty");
    readonly Sprite[] starFilleds = LevelHandler.StarRow("level-star");
    readonly Sprite btnSprite = new();
    readonly Sprite iconSprite = new() { Position = LevelHandler.IconPlace, Zoom = 0.85f };
    readonly Label levelText = new("", defaultFontMat) { Y = 0.06f, MaxWidth = LevelHandler.NumberWidth };
    readonly GameButton collider = new(new(1.85f)) { Zoom = 0.88f };
    readonly Sprite currentEffect = new("level-highlight") { Order = -1, Components = { new RotationLoop { speed = 0.25f } } };
    Action<Data.Level>? onClickLevel;

    public EventLevelHandler()
    {
        // A blue as deep as that of the trees would swallow the number.
        Dark = new(0.6f, 0.63f, 0.8f);
        collider.Clicked = OnClick;
        collider.Children.Add([btnSprite, levelText, iconSprite, .. stars, .. starFilleds]);
        Dimmed.Add(collider);
        Children.Add(currentEffect);
        // The base class raises these events from its fading and its immediate setter alike, so
        // the lettering follows the shadow either way. The style changes at once, even while the
        // tint is still fading.
        OnShadowActive += () => levelText.Style = shadowedFontMat;
        OnShadowInactive += () => levelText.Style = defaultFontMat;
    }

    public Data.Level level { get; private set; } = null!;

    public int index { get; private set; }

    public bool EnableTouch
    {
        get => collider.Interactable;
        set => collider.Interactable = value;
    }

    public void Init(int index, Data.Level level, Action<Data.Level> onClickLevel)
    {
        this.index = index;
        this.level = level;
        this.onClickLevel = onClickLevel;
        levelText.Text = $"{index + 1}";
        collider.Name = $"Level {index + 1}";
        Refresh();
    }

    /// <summary>Darkens a button that is out of reach, but leaves lighting one up to the animations.</summary>
    public void Refresh()
    {
        var record = level.record;
        var state = record.isClear ? "on" : "off";
        btnSprite.Image = $"btn_level-{state}";
        iconSprite.Image = $"icon_{LevelHandler.MissionIconOf(level)}-{state}";
        for (var i = 0; i < stars.Length; i++)
        {
            // A cleared level shows the whole row of empty stars, with filled ones in the first
            // starCount places: a count of 2 fills stars 0 and 1.
            stars[i].Active = record.isClear;
            starFilleds[i].Active = i < record.starCount;
        }

        if (SeasonChallenge.CurrentLevelIndex < index)
        {
            ShadowOn = true;
        }

        // With CurrentLevelIndex at 3, only button 3 takes a tap and shows the highlight, and
        // those from 4 on were darkened above. Once the index has passed the last button, none
        // takes a tap.
        EnableTouch = currentEffect.Active = index == SeasonChallenge.CurrentLevelIndex;
    }

    public void OnClick() => onClickLevel?.Invoke(level);

    public void ShowEffectManually(bool on) => currentEffect.Active = on;
}
