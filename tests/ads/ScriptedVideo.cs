using Zintra.Promotion;

namespace Tests;

/// <summary>A source that ends each video after a second with the given result, and then reports once too often.</summary>
sealed class ScriptedVideo(Video.Result? result, bool isReachable = true) : Video
{
    public override bool IsReachable => isReachable;

    /// <param name="result">Null: no video is ever loaded.</param>
    /// <param name="isReachable">False: the device is offline.</param>
    public static void Use(Result? result, bool isReachable = true) =>
        AdManager.Instance.VideoInst = new ScriptedVideo(result, isReachable);

    public override void Show(string zone, Action? onShown, Action<Result>? onClosed) => TaskManager.DoSecondsAfter(() =>
    {
        onClosed!(result!.Value);
        onClosed(Result.COMPLETE_SHOW);
    }, 1);

    public override void Destroy() { }

    public override void Initialize() { }

    public override void Load(Action<bool>? onLoaded) { }

    public override string GetNetworkAdapterName() => "scripted";

    protected override bool IsLoadedImpl() => result != null;

    protected override bool IsLoadableImpl() => false;

    protected override bool IsAvailableImpl() => result != null;
}
