namespace Tests;

/// <summary>A network that ends each video after a second with the given result, and then reports once too often.</summary>
sealed class ScriptedVideo(Video.Result? result, bool isReachable = true) : Video
{
    public override bool IsReachable => isReachable;

    public override bool IsLoaded => result != null;

    /// <param name="result">Null: no video is ever loaded.</param>
    /// <param name="isReachable">False: the device is offline.</param>
    public static void Use(Result? result, bool isReachable = true) =>
        AdManager.Instance.VideoInst = new ScriptedVideo(result, isReachable);

    public override void Show(string zone, Action<Result> onClosed) => TaskManager.DoSecondsAfter(() =>
    {
        onClosed(result!.Value);
        onClosed(Result.COMPLETE_SHOW);
    }, 1);
}
