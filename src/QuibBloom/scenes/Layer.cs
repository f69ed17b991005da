namespace QuibBloom;

/// <summary>The <see cref="SceneObject.Order"/> of everything at the top of the world, from back to front.</summary>
public static class Layer
{
    public const int Scene = 0;
    public const int Overlays = 10_000;

    /// <summary>The team and leaderboard panels with their own popups.</summary>
    public const int Panels = 20_000;

    public const int Popups = 30_000;

    /// <summary>Overlays that a popup shows above itself, such as the counters that its rewards fly into.</summary>
    public const int PopupOverlays = 40_000;

    public const int FlyIns = 50_000;
    public const int Transition = 60_000;
    public const int Lock = 70_000;

    /// <summary>Terms, alerts of the device and adverts: they are opened under a lock and must still take taps.</summary>
    public const int SystemDialogs = 80_000;

    /// <summary>Whatever lives in the window's footer.</summary>
    public const int Footer = 90_000;
}
