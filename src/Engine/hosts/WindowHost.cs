/*
 * Opens the window, shows a first picture and drives the game until it quits. Run locks the data
 * folder and has slow loading done on other threads while the window opens, then hands over to
 * Play, which prepares sound and painter and calls Lifecycle's stages around Loop. Each pass of
 * Loop waits until a step is due, queues the system's events, runs one or more steps, paints once
 * and then serves what the game has asked of the window. SavePicture meets the loop through a
 * shared field.
 */
using System.Diagnostics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Runs a game in a native window. Its switches are those of <see cref="StartArguments"/>.</summary>
public sealed class WindowHost(Game game, string[] arguments)
{
    const int MostStepsToCatchUp = 5;

    // A step may come this early, so that a screen at 60 Hz gets exactly one for each picture.
    const double Tolerance = 0.002;

    readonly StartArguments switches = new(arguments);
    Window window = null!;
    /// <summary>
    /// What SDL was last told. It starts false, which agrees with the screen saver that Play
    /// enables.
    /// </summary>
    bool keepsAwake;
    /// <summary>
    /// Set by SavePicture and null while nobody waits; Loop fulfils it with the next painted frame
    /// and clears it.
    /// </summary>
    TaskCompletionSource<SKImage>? pictureWanted;

    /// <summary>The first picture stands; nothing moves yet.</summary>
    public event Action? SplashShown;

    /// <summary>After each frame, with the time that its steps and its drawing took.</summary>
    public event Action<TimeSpan>? FrameShown;

    /// <summary>When false, one step and one picture follow another as fast as they can.</summary>
    public bool Paced { get; init; } = true;

    /// <summary>Returns when the window is closed or the game quits; with false when it cannot start.</summary>
    public bool Run()
    {
        Application.DataPath = ChooseDataFolder();
        using var dataLock = FolderLock.Take(Application.DataPath);
        if (dataLock == null)
        {
            EngineLog.Error($"{game.ProductName} is already running with the saves in {Application.DataPath}; this copy ends.");
            return false;
        }

        if (switches.ConfigFolder != null)
        {
            // Has to come before the tasks below, which may already read resources.
            Resources.ReplaceFrom(switches.ConfigFolder);
        }

        // Opening the window mostly waits for the driver, so the first picture is read meanwhile.
        var fault = Task.Run(Installation.FindFault);
        var splash = Task.Run(Splash.Read);
        splash.ContinueWith(_ => Fonts.Main);
        splash.ContinueWith(_ => game.Rehearse()).Forget();
        using (window = new Window(game.ProductName, allowGpu: !switches.WithoutGpu, vsync: Paced, game.OpensWide))
        {
            // Waits for the check to end. It is asked only now because the message needs an open
            // window.
            if (fault.Result is { } advice)
            {
                window.ShowError(game.ProductName, advice);
                return false;
            }

            // Both parts start once the first picture is read, so they don't compete with it, and
            // run on while it is shown. Play waits for them.
            var opening = Task.WhenAll(
                splash.ContinueWith(_ => Preferences.Open(Path.Combine(Application.DataPath, Lifecycle.PreferenceFile))),
                splash.ContinueWith(_ => Templates.RegisterAll(game.GetType().Assembly)));
            using (var picture = splash.Result)
            {
                window.FitView();
                if (picture != null)
                {
                    Splash.Show(picture, window);
                    SplashShown?.Invoke();
                }
            }

            Play(opening);
        }

        return true;
    }

    /// <summary>Saves the next frame as a PNG file.</summary>
    public async Task SavePicture(string file)
    {
        // Without this option the waiting code could run inside SetResult, in the middle of the
        // loop's frame. Encoding and writing go to another thread for the same reason.
        pictureWanted = new TaskCompletionSource<SKImage>(TaskCreationOptions.RunContinuationsAsynchronously);
        using var picture = await pictureWanted.Task;
        await Task.Run(() =>
        {
            using var png = picture.Encode();
            File.WriteAllBytes(file, png.AsSpan());
        });
    }

    string ChooseDataFolder() => switches.DataFolder ?? Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
        game.ProductName.Replace(" ", ""));

    void Play(Task opening)
    {
        Application.IsHeadless = false;
        Application.Arguments = arguments;
        Lifecycle.Describe(game);
        Frame.ClaimThread();
        EngineLog.Info($"{game.ProductName} {Application.Version} ({window.Driver}, {View.PixelWidth} x {View.PixelHeight})");
        SDL_EnableScreenSaver();
        Audio.Open();
        CodeWarmer.Start([typeof(Game).Assembly, .. game.Code]);
        // Disposed when Play returns, and so before Run disposes the window whose Gpu it draws
        // with.
        using var painter = Painter.Shown = new Painter(window.Gpu, mayWait: false);
        Splash.OrderPictures(game, painter);
        // The game's own code starts below and may use preferences and templates at once. If
        // either failed to load, the exception comes out here and the game does not start.
        opening.Wait();
        using var signals = new StopSignals();
        Lifecycle.Start(game);
        Loop(painter);
        Lifecycle.End();
        Audio.Close();
    }

    void Loop(Painter painter)
    {
        var clock = Stopwatch.StartNew();
        var due = 0.0;
        var keyboard = new WindowKeyboard(window);
        for (var shown = 0; !Application.IsQuitRequested; shown++)
        {
            if (Paced && due - Tolerance > clock.Elapsed.TotalSeconds)
            {
                // The clock is read a second time and may have passed the due time by now; a
                // negative wait would turn into a huge one in the cast to ulong.
                SDL_DelayNS((ulong)(Math.Max(0, due - clock.Elapsed.TotalSeconds) * 1e9));
            }

            // Taken after the wait, so that FrameShown reports work and not sleep.
            var start = clock.Elapsed;
            ReadEvents();
            if (Application.IsPaused)
            {
                // Minimised is what a phone calls the background: the game stands still, but what it saved on leaving is written.
                Application.RaiseIdling();
                // Lifecycle.Step, which does this otherwise, is not reached while paused.
                Preferences.EndFrame();
                // When paced, a paused game looks for events about ten times a second. Moving the
                // due time along also means that no steps are made up for the pause.
                due = clock.Elapsed.TotalSeconds + 0.1;
                continue;
            }

            // One step for the one that is due and one for each further whole step of delay: 2.5
            // steps late gives 2 + 1 = 3. The tolerance counts a step that comes slightly early as
            // due.
            var steps = Paced
                ? Math.Clamp((int)((start.TotalSeconds + Tolerance - due) / Time.UnscaledDelta) + 1, 1, MostStepsToCatchUp)
                : 1;
            // A delay beyond the limit is dropped: 8 steps late runs 5, and the due time jumps to
            // the start of this frame instead of staying 3 behind. The game then slows down rather
            // than chasing its backlog.
            due = Math.Max(due + steps * Time.UnscaledDelta, start.TotalSeconds);
            for (var i = 0; i < steps; i++)
            {
                Lifecycle.Step();
            }

            keyboard.FollowFocus();
            painter.Paint(window.Surface, World.Root);
            // Read between painting and presenting, so the picture holds this very frame.
            pictureWanted?.SetResult(window.ReadPixels());
            pictureWanted = null;
            window.Present();
            Time.ShownFrames++;
            FrameShown?.Invoke(clock.Elapsed - start);
            ServeApplication(shown);
        }
    }

    void ServeApplication(int shown)
    {
        // Waits until the first frame has been shown, so that getting the icon does not delay it.
        if (shown == 0 && game.Icon != null && Art.Get(game.Icon) is { } icon)
        {
            window.SetIcon(icon);
        }

        // The pattern matches only when a size is set. The wish is cleared before it is served, so
        // each is carried out once.
        if (Application.WantedWindowSize is var (width, height))
        {
            Application.WantedWindowSize = null;
            window.Resize(width, height);
        }

        if (keepsAwake != Application.KeepAwake)
        {
            keepsAwake = Application.KeepAwake;
            // Called only on a change. The sense is reversed: keeping awake means disabling the
            // screen saver.
            _ = keepsAwake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
        }
    }

    // SDL reports a finger as the mouse too, so there is one kind of pointer here.
    unsafe void ReadEvents()
    {
        SDL_Event next;
        // Empties SDL's queue. Input.Report only puts things into a queue of its own, and areas
        // hear of them when Input.Dispatch runs.
        while (SDL_PollEvent(&next))
        {
            switch (next.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT:
                    Application.Quit();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                    window.FitSurface();
                    window.FitView();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                    Application.SetFocused(true);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    // The release may go to another window, so whatever is held, area or key, is
                    // let go now.
                    Input.Report(Input.Happening.Cancel);
                    Application.SetFocused(false);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                    Application.SetPaused(true);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                    Application.SetPaused(false);
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                    Input.Report(Input.Happening.Move, window.ToWorld(next.motion.x, next.motion.y));
                    break;
                // Both directions share a case, and the event's down flag tells them apart.
                // Buttons other than left and right fail both guards and end in the default case.
                case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP
                    when next.button.button == SDL_BUTTON_LEFT:
                    Input.Report(next.button.down ? Input.Happening.Press : Input.Happening.Release,
                        window.ToWorld(next.button.x, next.button.y));
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP
                    when next.button.button == SDL_BUTTON_RIGHT:
                    Input.Report(next.button.down ? Input.Happening.SecondaryPress : Input.Happening.SecondaryRelease,
                        window.ToWorld(next.button.x, next.button.y));
                    break;
                case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                    // Counted at once, while the press that belongs to the finger still waits in
                    // Input's queue.
                    Input.TouchCount++;
                    break;
                case SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                    // Stays at zero if a finger lifts whose landing was not counted.
                    Input.TouchCount = Math.Max(Input.TouchCount - 1, 0);
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                    Input.Report(Input.Happening.Wheel, window.ToWorld(next.wheel.mouse_x, next.wheel.mouse_y), next.wheel.y);
                    break;
                // The repeat test applies to both keys. Holding one down reports Back once, and
                // its repeats go on to WindowKeyboard.
                case SDL_EventType.SDL_EVENT_KEY_DOWN
                    when next.key.key is SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK && !next.key.repeat:
                    Input.Report(Input.Happening.Back);
                    break;
                default:
                    WindowKeyboard.Read(next);
                    break;
            }
        }
    }
}
