namespace QuibBloom;

/// <summary>Stands in for an ad network: its one video is a card of the game's own, always there, also offline.</summary>
public sealed class LocalVideo : Video
{
    public override bool IsReachable => true;

    public override bool IsLoaded => true;

    public override void Show(string zone, Action<Result> onClosed) =>
        World.Keep(new SceneObject(nameof(VideoCard)) { Order = Layer.SystemDialogs, Components = { new VideoCard(onClosed) } });
}
