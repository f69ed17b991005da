namespace QuibBloom;

/// <summary>The two columns at the sides of the map.</summary>
public enum BadgePosition
{
    LEFT,
    RIGHT,
}

/// <summary>What <see cref="BadgeColumns"/> needs to know of a badge.</summary>
public interface IBadge
{
    bool GetEnabled();

    BadgePosition GetPosition();

    /// <summary>The lower stands higher in its column.</summary>
    int GetPriority();

    /// <summary>Redraws the content. The object is active by then.</summary>
    void Refresh();

    SceneObject GetSceneObject();
}
