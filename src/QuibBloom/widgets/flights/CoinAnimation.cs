namespace QuibBloom;

/// <summary>Showers coins into a counter one after another, with the screen locked.</summary>
public static class CoinAnimation
{
    public const float CoinGap = 0.2f;
    public const float ScaleDur = 0.2f;
    public const float FlyDur = 0.66f;

    const string Key = "CoinAnimation";
    const float SecondsPerUnit = FlyDur * 1.33f / 17;
    const float VanishSeconds = 0.1f;

    /// <summary>More coins than this come as a stream, which takes no longer.</summary>
    const int LongestShower = 5;

    const int FullestStream = 24;
    const float Scatter = 0.9f;

    public static bool IsPlaying { get; private set; }

    /// <param name="onComplete">
    /// Runs exactly once: about when the last coin lands, or earlier if the shower is skipped or its target is destroyed.
    /// </param>
    /// <param name="streams">Many coins fly in the time of these, for an amount that a few cannot stand for.</param>
    /// <returns>False, and nothing happens, while another shower plays.</returns>
    public static bool Show(SceneObject from, SceneObject to, int count, Action? onComplete, bool streams = false)
    {
        if (IsPlaying)
        {
            return false;
        }

        var shower = new Sequence();
        List<itemWidget> coins = [];
        var flySeconds = Vector2.Distance(from.WorldPosition, to.WorldPosition) * SecondsPerUnit;
        streams |= count > LongestShower;
        var length = Math.Min(count, LongestShower) * CoinGap;
        var shown = streams ? Math.Clamp(count, FullestStream / 2, FullestStream) : count;
        for (var i = 0; i < shown; i++)
        {
            var coin = itemWidget.Take(itemWidget.Coin, from, scale: 0);
            coins.Add(coin);
            if (streams)
            {
                coin.Object.Position += new Vector2(Jitter.Around(Scatter), Jitter.Around(Scatter)) * itemWidget.ZoomOf(from);
            }

            shower.Insert(i * length / shown, new Sequence()
                .Append(coin.Object.ScaleTo(1, ScaleDur))
                .Append(coin.FlyTo(to, flySeconds))
                .Append(coin.Object.ScaleTo(0, VanishSeconds)));
        }

        var hold = ScreenLock.Hold();
        shower.CallAt(length + FlyDur, Report).Id(Key).Target(to).OnKill(() =>
        {
            IsPlaying = false;
            coins.ForEach(coin => coin.PutAway());
            hold.Dispose();
            Report();
        });
        IsPlaying = true;
        return true;

        void Report()
        {
            var report = onComplete;
            onComplete = null;
            report?.Invoke();
        }
    }

    /// <summary>Ends the shower at once.</summary>
    public static void Skip() => Tweens.Complete(Key);
}
