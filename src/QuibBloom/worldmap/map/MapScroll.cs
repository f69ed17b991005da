namespace QuibBloom;

/// <summary>A scroll view over the whole window whose content grows upwards from its lower end.</summary>
public sealed class MapScroll : ScrollView
{
    const float GlideSeconds = 0.6f;
    const float LongestGlide = 26;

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

    /// <summary>
    /// Moves there in sight of the player, who can take hold at any time; of a long way only the last part is shown.
    /// </summary>
    public void GlideTo(float bottom, Action arrived)
    {
        this.KillTweens();
        var goal = Math.Clamp(bottom, 0, MaxOffset);
        Bottom = Math.Clamp(Bottom, goal - LongestGlide, goal + LongestGlide);
        Tween.Value(Bottom, goal, GlideSeconds, Follow).Ease(Ease.OutCubic).Target(this).Then(arrived);

        void Follow(float height)
        {
            if (IsPressed || Velocity != 0)
            {
                this.KillTweens();
            }
            else
            {
                Bottom = height;
            }
        }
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
