namespace QuibBloom;

/// <summary>Not available yet: items that the server holds for the player. There are never any.</summary>
public static class YorvickHelper
{
    public static Task ShowDefaultReceiveItemsPopup() => Task.CompletedTask;
}
