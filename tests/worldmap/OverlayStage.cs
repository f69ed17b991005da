namespace Tests;

/// <summary>The map's overlay over an empty scene, free of the popups that the real map queues.</summary>
static class OverlayStage
{
    public static SettingOverlayHandler Overlay => SettingOverlayHandler.Instance!;

    public static void Enter(HeadlessHost host)
    {
        Wallet.Load();
        HeartSystem.Init(null);
        Templates.Register("WorldScene", () => new SceneObject { Components = { new BareGame.EmptyScene() } });
        Scene.ChangeTo("WorldScene");
        Scene.ShowOverlay(SettingOverlayHandler.Name);
        host.Run(0.5);
    }

    public static void Open(HeadlessHost host, string popup, object? param = null, Action<object?>? onClose = null)
    {
        Scene.ShowPopup(popup, param, onClose);
        host.Until(() => Scene.IsSettled);
    }

    public static void ClosePopup(HeadlessHost host)
    {
        host.Click("Close");
        host.Run(0.8);
    }

    /// <summary>Moves the clock on and announces it, as the developer tools do.</summary>
    public static void Pass(HeadlessHost host, TimeSpan time)
    {
        host.Clock.Advance(time);
        DeviceTimeController.Instance.OnChangeTime?.Invoke();
    }

    public static void SetCoins(int coins) => Wallet.Gain(ItemId.Coin, coins - Wallet.GetItemCount(ItemId.Coin));

    public static string[] TextsOf(SceneObject screen) => [.. screen.GetAll<Label>().Select(label => label.Text)];
}
