namespace QuibBloom;

/// <summary>
/// The board that the popups around a level share: a panel in the level's skin with a quib looking over its banner.
/// Contents hang from its upper edge or stand on its lower one, so that it can grow between them.
/// </summary>
internal sealed class LevelPanel : SceneObject
{
    const float QuibHeight = 3;
    const float FeetAboveEdge = 0.72f;
    const float ArriveSeconds = 0.3f;
    const float ArriveStagger = 0.04f;

    public LevelPanel(string title, Action close)
    {
        Panel = Add(new Panel(title, 10, close));
        Skins = new(Panel);
        Panel.Children.Add([Behind, Head, Foot]);
        Behind.Add(Quib);
    }

    public Panel Panel { get; }

    public PopupUiConverter Skins { get; }

    public QuibView Quib { get; } = new() { Y = FeetAboveEdge };

    /// <summary>At the upper edge, behind the frame.</summary>
    public SceneObject Behind { get; } = new(nameof(Behind)) { Order = -1 };

    /// <summary>At the upper edge.</summary>
    public SceneObject Head { get; } = new(nameof(Head));

    /// <summary>At the lower edge.</summary>
    public SceneObject Foot { get; } = new(nameof(Foot));

    /// <summary>Takes the level's number as its title, in its mission's colour, and the level's skin.</summary>
    public void Dress(Data.Level level)
    {
        Panel.Title.Text = $"Level {level.levelNumber + 1}";
        Skins.Set(PopupUiConverter.KindOf(level));
        Panel.Title.Style = Panel.Title.Style with { OutlineColor = MissionStory.Of(level).Accent };
    }

    /// <summary>Sizes the panel and centres it on the screen together with the quib and whatever hangs below it.</summary>
    public void Fit(float height, float below = 0)
    {
        Panel.Size = Panel.Size with { Y = height };
        Behind.Y = Head.Y = height / 2;
        Foot.Y = -height / 2;
        Y = (below - QuibHeight) / 2 + 0.1f;
    }

    /// <summary>The quib jumps up from behind the banner and the contents spring in, one after another.</summary>
    public void Arrive(Popup owner, params ReadOnlySpan<SceneObject> contents)
    {
        Quib.Y = FeetAboveEdge - QuibHeight;
        Quib.MoveYTo(FeetAboveEdge, 0.4f).Ease(Ease.OutBack).Delay(0.15f).Target(owner);
        for (var i = 0; i < contents.Length; i++)
        {
            contents[i].Zoom = 0.8f;
            contents[i].ScaleTo(1, ArriveSeconds).Ease(Ease.OutBack).Delay(i * ArriveStagger).Target(owner);
        }
    }
}
