namespace Tests;

/// <summary>An ad network that takes turns at being away, being empty, failing and working.</summary>
sealed class BadVideos(Random chance) : Video
{
    readonly LocalVideo card = new();

    public override bool IsReachable => Phase != 0;
    public override bool IsLoaded => Phase != 1;

    static int Phase => Time.FrameCount / (7 * Time.StepsPerSecond) % 6;

    public override void Show(string zone, Action<Result> onClosed)
    {
        if (chance.Next(2) == 0)
        {
            card.Show(zone, onClosed);
            return;
        }

        // A real network covers the game while it tries.
        ScreenLock.Lock();
        var failure = chance.Next(2) == 0 ? Result.LOAD_TIMEOUT : Result.SHOW_FAILED;
        TaskManager.DoSecondsAfter(() => onClosed(failure), chance.NextSingle());
    }
}
