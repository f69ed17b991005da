namespace QuibBloom;

/// <summary>A scroll view over the whole window whose content grows upwards from its lower end.</summary>
public sealed class MapScroll : ScrollView
{
    public MapScroll() : base(View.Window.Size)
    {
        Wide = true;
        Elastic = false;
        Strip = Content.Add(new SceneObject("Strip"));
        Components.Add(new Ticker(FitWindow));
    }

    /// <summary>Its origin is the middle of the map's lower edge.</summary>
    public SceneObject Strip { get; }

    public float Length
    {
        get => ContentLength;
        set
        {
            ContentLength = value;
            Strip.Y = -value;
        }
    }

    /// <summary>The map's height at the window's lower edge. It keeps within the map, however short that is.</summary>
    public float Bottom
    {
        get => MaxOffset - Offset;
        set => Offset = MaxOffset - value;
    }

    public void FitWindow()
    {
        if (Size != View.Window.Size)
        {
            var bottom = Bottom;
            Size = View.Window.Size;
            Bottom = bottom;
            Scrolled?.Invoke(Offset);
        }
    }
}
