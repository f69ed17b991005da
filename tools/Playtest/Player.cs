using System.Runtime.CompilerServices;
using Tests;

namespace Playtest;

/// <summary>
/// Someone at the window. They read the game's state to know what is on screen, but act only by mouse and keyboard.
/// </summary>
sealed class Player(WindowHost host, string? pictureFolder, FrameTimes frames)
{
    const double Patience = 120;
    const double Glance = 0.7;

    /// <summary>How far a button may sway between two looks.</summary>
    const float Slack = 0.1f;

    static readonly string[] WaysOut = ["Hint", "Claim", "receive", "OK", "No thanks", "Close", "Anywhere"];

    readonly HashSet<string> pictured = [];

    public Desktop Desktop { get; } = new();

    /// <summary>The script has reached its last step, in which the game itself closes the window.</summary>
    public bool ExpectsQuit { get; set; }

    /// <summary>Part of an error line that the script provokes on purpose.</summary>
    public static string? ExpectedError { get; set; }

    /// <summary>The error lines that the script provokes on purpose.</summary>
    public int ExpectedErrors { get; set; }

    public static PuzzleCtrl? Ctrl => PlaySceneHandler.Current?.puzzleCtrl;

    public static bool Sees(string screen) => Scene.IsSettled && (Scene.currentPopup ?? Scene.currentScene)?.Name == screen;

    public async Task UntilLoaded()
    {
        await Until(() => Scene.currentScene != null && !LoadingScene.IsShown);
        frames.IsCounting = true;
    }

    /// <summary>Saves the first picture of each name.</summary>
    public async Task Picture(string name, double after = 0)
    {
        if (pictureFolder != null && pictured.Add(name))
        {
            await Frame.Delay(after);
            frames.Ignore(8);
            Directory.CreateDirectory(pictureFolder);
            await host.SavePicture(Path.Combine(pictureFolder, $"{pictured.Count:00}-{name}.png"));
        }
    }

    /// <summary>Waits, and meanwhile looks at and sends away any notice or popup that has a way out.</summary>
    public async Task Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        for (var end = Time.Now + Patience; !condition();)
        {
            if (Time.Now > end)
            {
                throw new TimeoutException($"Waited in vain for {what}. On screen: {string.Join(" | ", Screen.Texts)}");
            }

            if (Scene.IsSettled && (World.Find<AlertBox>()?.Object ?? Scene.currentPopup) is { } popup)
            {
                await Picture(popup.Name == "TutorialPopup" ? $"hint-{Ctrl?.Level?.levelNumber + 1}" : popup.Name, Glance);
                if (!condition() && WaysOut.Select(Screen.Tappable).OfType<TouchArea>().FirstOrDefault() is { } way)
                {
                    await Desktop.Click(way.WorldBounds.Center);
                }
            }

            await Frame.Delay(0.1);
        }
    }

    public async Task See(string screen, double glance = Glance)
    {
        await Until(() => Sees(screen), screen);
        await Picture(screen, glance);
    }

    public async Task Tap(string nameOrCaption)
    {
        // A popup that comes by itself may get the press in its place.
        TouchArea area;
        var isTaken = false;
        do
        {
            area = await UntilAtRest(nameOrCaption);
            await Desktop.Click(area.WorldBounds.Center, () => Task.FromResult(isTaken = area.IsPressed));
        }
        while (!isTaken && Screen.Tappable(nameOrCaption) == area);
    }

    public async Task Tap(params string[] names)
    {
        foreach (var name in names)
        {
            await Tap(name);
        }
    }

    public async Task PressEscape()
    {
        // The game takes the key at most once a second.
        await Frame.Delay(1.1);
        await Desktop.Escape();
    }

    public async Task Resize(int width, int height)
    {
        frames.IsCounting = false;
        await Desktop.Resize(width, height);
        await Until(() => (View.PixelWidth, View.PixelHeight) == (width, height));
        await Picture($"{width}x{height}", after: 1);
    }

    /// <summary>Shoots until the level is cleared or the moves are out.</summary>
    public async Task PlayLevel(bool well)
    {
        while (await UntilAiming())
        {
            await Shoot(well);
        }
    }

    public async Task<bool> UntilAiming()
    {
        await Until(() => Ctrl is { IsBusy: false } && (!Ctrl.IsIdle || Sees(PlaySceneHandler.SceneName)), "the shooter");
        return Ctrl!.IsIdle;
    }

    public async Task Shoot(bool well)
    {
        var level = Ctrl!.Level!.levelNumber + 1;
        var shot = Ctrl.Round.ShotCount;
        var clicks = well ? BestShot.Clicks(Ctrl) : [Ctrl.PointAt(WorstAngle(Ctrl.Round))];
        foreach (var click in clicks[..^1])
        {
            await Desktop.Click(click);
        }

        await Desktop.Click(clicks[^1], shot == 1 ? () => Picture($"aim-{level}", after: 0.3) : null);
        await (shot == 1 ? Picture($"shot-{level}", after: 0.55) : Frame.Next());
    }

    // What still moves would slip from under the pointer.
    static async Task<TouchArea> UntilAtRest(string nameOrCaption)
    {
        Vector2? before, place = null;
        TouchArea? area;
        var end = Time.Now + Patience;
        do
        {
            await (Time.Now < end ? Frame.Delay(0.15) : throw new TimeoutException($"'{nameOrCaption}' cannot be tapped."));
            before = place;
            area = Screen.Tappable(nameOrCaption);
            place = area?.WorldBounds.Center;
        }
        while (place == null || before == null || Vector2.Distance(place.Value, before.Value) > Slack);

        return area!;
    }

    static float WorstAngle(Round round) => Enumerable.Range(-12, 25)
        .Select(step => step / 10f)
        .MinBy(angle => round.Copy().Shoot(angle).Events.Count(happened => happened.IsGain));
}
