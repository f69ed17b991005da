namespace QuibBloom;

/// <summary>Not available yet: the popup that offers to keep progress in the cloud. Only its mark for the map exists.</summary>
public sealed class FacebookDatasyncPopupHandler
{
    /// <summary>The popup has been open since the map last looked, so the progress may be another now.</summary>
    public static bool onShown { get; set; }
}
