using System.Runtime.InteropServices;

namespace Tests;

/// <summary>Fails when a state that has to pass lasts too long.</summary>
sealed class StallWatch
{
    // Whatever it asks of the servers.
    const int LongestTap = 6 + PlayerWait.LongestSeconds;

    readonly Dictionary<string, int> stepsHeld = [];
    (string Front, int Shots) place;
    int shots;
    bool isDeaf;
    bool isLost;

    /// <summary>Called just before the button is let go, which may have come and go between two looks at them all.</summary>
    public void SeeTap(TouchArea button) => isDeaf &= !Sight.IsButton(button);

    /// <param name="front">What the player faces.</param>
    /// <param name="shotsFired">In this start of the game.</param>
    /// <param name="hasScrolled">The player has moved the map, so it need not show the level that is next.</param>
    /// <param name="lastPlayed">The button of a level that was left, where the map may stand too.</param>
    public void Check(string front, int shotsFired, bool hasScrolled, string? lastPlayed)
    {
        // Hit tests of every button are too dear for every step.
        if (Time.FrameCount % 20 == 0)
        {
            string[] buttons = [.. Sight.Buttons.Select(button => button.Name)];
            isDeaf = buttons.Length == 0;
            isLost = Sight.IsCalmMap && !Sight.IsMenuOpen
                ? !isDeaf && !buttons.Any(name => name == lastPlayed || Sight.IsLevelButton(name, hasScrolled))
                : isLost;
        }

        // A dialog holds the locks beneath it for as long as the player lets it stand.
        var isFree = !SystemDialog.IsAnyOpen;
        var isBare = isFree && Scene.currentPopup == null;
        Limit(LongestTap, "The screen lock is on", isFree && ScreenLock.IsLock);
        Limit(6, "Screens are moving", isFree && !Scene.IsSettled);

        // Long enough for a spin of the wheel and its flight. A lock has its own limit.
        Limit(12, "Dead end: nothing answers a tap", isDeaf && front == place.Front, ScreenLock.IsLock);
        Limit(6, "A fly-in is under way", isFree && (CoinAnimation.IsPlaying || ItemGainAnimation.IsPlaying));
        Limit(6, "The map takes no touch", isBare && Scene.currentScene?.Get<WorldSceneHandler>() is { EnableTouch: false });
        Limit(25, "The shooter takes no shot", isBare && Sight.Puzzle is { IsIdle: false });
        Limit(1, "A team popup has outlasted its panel", Sight.TeamPopup != null && Sight.Panel == null);
        Limit(2, "The map's counters are wrong", Sight.IsCalmMap && AreCountersWrong());

        // Nobody looks beneath an open menu, which may have met the map on its way to the level.
        var isUnseen = isLost && (!Sight.IsCalmMap || Sight.IsMenuOpen);
        Limit(2, hasScrolled ? "No level of the map can be tapped" : "The player's level cannot be tapped", isLost, isUnseen);

        Limit(90, "Dead end: nothing has led away from this screen", place == (front, shotsFired));
        Limit(420, "Dead end: no way has led to a shot", shots == shotsFired);
        place = (front, shotsFired);
        shots = shotsFired;
    }

    static bool AreCountersWrong()
    {
        var overlay = SettingOverlayHandler.Instance!.Object;
        return Sight.NumberOn(overlay.GetInChildren<CoinInfo>()!) != Wallet.GetItemCount(ItemId.Coin)
            || (!HeartSystem.IsInfiniteOn && Sight.NumberOn(overlay.GetInChildren<HeartInfo>()!) != HeartSystem.CurrentCount);
    }

    void Limit(int seconds, string state, bool holds, bool isExcused = false)
    {
        ref var steps = ref CollectionsMarshal.GetValueRefOrAddDefault(stepsHeld, state, out _);
        steps = !holds ? 0 : isExcused ? steps : steps + 1;
        if (steps > seconds * Time.StepsPerSecond)
        {
            Assert.Fail($"{state} for {seconds} s. On screen: {string.Join(" | ", Screen.Texts)}");
        }
    }
}
