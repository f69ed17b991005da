using System.Diagnostics;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Runs a game in a native window. Its switches are those of <see cref="StartArguments"/>.</summary>
public sealed partial class WindowHost(Game game, string[] arguments)
{
    const int MostStepsToCatchUp = 5;

    // A step may come this early, so that a screen at 60 Hz gets exactly one for each picture.
    const double Tolerance = 0.002;

    readonly StartArguments switches = new(arguments);
    readonly Stopwatch clock = new();
    Window window = null!;
    Painter painter = null!;
    WindowKeyboard keyboard = null!;
    double due;
    X11Visibility? visibility;
    bool isCovered;
    bool keepsAwake;
    bool hasEnded;
    TaskCompletionSource<SKImage>? pictureWanted;

    /// <summary>The first picture stands; nothing moves yet.</summary>
    public event Action? SplashShown;

    /// <summary>After each frame, with the time that its steps and its drawing took.</summary>
    public event Action<TimeSpan>? FrameShown;

    /// <summary>When false, one step and one picture follow another as fast as they can.</summary>
    public bool Paced { get; init; } = true;

    /// <summary>Returns when the window is closed or the game quits.</summary>
    /// <exception cref="StartException">Nothing was opened or changed.</exception>
    public void Run()
    {
        NativeHeap.Share();
        Application.DataPath = switches.DataFolder ?? DataFolder.DefaultFor(game.ProductName);
        using var dataLock = FolderLock.Take(Application.DataPath);
        if (dataLock == null)
        {
            throw new StartException($"{game.ProductName} is already running with the saves in {Application.DataPath}.");
        }

        CodeWarmer.Recall(Application.DataPath);
        if (switches.ConfigFolder != null)
        {
            Resources.ReplaceFrom(switches.ConfigFolder);
        }

        // Opening the window mostly waits for the driver, so the first picture is read meanwhile.
        var fault = Task.Run(Installation.FindFault);
        var splash = Task.Run(Splash.Read);
        splash.ContinueWith(_ => Fonts.Main);
        splash.ContinueWith(_ => game.Rehearse()).Forget();
        using (window = new Window(game.ProductName, allowGpu: !switches.WithoutGpu, vsync: Paced, game.OpensWide))
        {
            if (fault.Result is { } advice)
            {
                throw new StartException(advice);
            }

            var opening = Task.WhenAll(
                splash.ContinueWith(_ => Preferences.Open(Path.Combine(Application.DataPath, Preferences.FileName))),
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
    }

    /// <summary>Saves the next frame as a PNG file.</summary>
    public async Task SavePicture(string file)
    {
        pictureWanted = new TaskCompletionSource<SKImage>(TaskCreationOptions.RunContinuationsAsynchronously);
        using var picture = await pictureWanted.Task;
        await Task.Run(() =>
        {
            using var png = picture.Encode();
            File.WriteAllBytes(file, png.AsSpan());
        });
    }

    void Play(Task opening)
    {
        Application.IsHeadless = false;
        Application.Arguments = arguments;
        Lifecycle.Describe(game);
        Frame.ClaimThread();
        EngineLog.Info($"{game.ProductName} {Application.Version} ({window.Driver}, {View.PixelWidth} x {View.PixelHeight})");
        SDL_EnableScreenSaver();
        Audio.Open();
        using (painter = Painter.Shown = new Painter(window.Gpu, mayWait: false))
        {
            Splash.OrderPictures(game, painter);
            opening.Wait();
            using var signals = new StopSignals();
            Lifecycle.Start(game);
            Loop();
            End();
        }
    }

    void Loop()
    {
        keyboard = new WindowKeyboard(window);
        using var held = new HeldWindow(ShowHeldFrame);
        using var watched = visibility = X11Visibility.Watch(window.X11Number);
        if (OperatingSystem.IsWindows())
        {
            LogOff.Watch(window.WindowsHandle, End);
        }

        clock.Start();
        while (!Application.IsQuitRequested)
        {
            if (Paced && due - Tolerance > clock.Elapsed.TotalSeconds)
            {
                SDL_DelayNS((ulong)(Math.Max(0, due - clock.Elapsed.TotalSeconds) * 1e9));
            }

            ReadEvents();
            ShowFrame();
        }
    }

    void ShowHeldFrame()
    {
        // The news of another size still waits behind the one that asks for this picture.
        FitWindow();
        ShowFrame();
    }

    void ShowFrame()
    {
        if (Application.IsQuitRequested)
        {
            return;
        }

        var start = clock.Elapsed;
        if (Application.IsPaused)
        {
            // Minimised is what a phone calls the background: the game stands still, but what it saved on leaving is written.
            Application.RaiseIdling();
            Preferences.EndFrame();
            KeepAwake();
            due = clock.Elapsed.TotalSeconds + 0.1;
            return;
        }

        var steps = Paced
            ? Math.Clamp((int)((start.TotalSeconds + Tolerance - due) / Time.UnscaledDelta) + 1, 1, MostStepsToCatchUp)
            : 1;
        due = Math.Max(due + steps * Time.UnscaledDelta, start.TotalSeconds);
        for (var i = 0; i < steps; i++)
        {
            Lifecycle.Step();
        }

        keyboard.FollowFocus();
        if (Presence.IsVisible || pictureWanted != null)
        {
            painter.Paint(window.Surface, World.Root);
            pictureWanted?.SetResult(window.ReadPixels());
            pictureWanted = null;
            window.Present();
        }
        else
        {
            painter.TakePictures();
        }

        Time.ShownFrames++;
        FrameShown?.Invoke(clock.Elapsed - start);
        ServeApplication();
    }

    void End()
    {
        if (!hasEnded)
        {
            hasEnded = true;
            Application.Quit();
            Lifecycle.End();
            Audio.Close();
        }
    }

    /// <summary>What the first frame can do without would only hold it up.</summary>
    void FollowFirstFrame()
    {
        NativeHeap.ReturnLargeBlocks();
        Audio.DecodeEffects();
        CodeWarmer.Start([typeof(Game).Assembly, .. game.Code]);
        if (game.Icon != null && Art.Get(game.Icon) is { } icon)
        {
            window.SetIcon(icon);
        }
    }

    void KeepAwake()
    {
        if (keepsAwake != (Application.KeepAwake && Presence.IsHere))
        {
            keepsAwake = !keepsAwake;
            _ = keepsAwake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
        }
    }

    void FitWindow()
    {
        window.FitSurface();
        window.FitView();
    }

    void ServeApplication()
    {
        if (Time.ShownFrames == 1)
        {
            FollowFirstFrame();
        }

        if (Application.WantedWindowSize is var (width, height))
        {
            Application.WantedWindowSize = null;
            window.Resize(width, height);
        }

        KeepAwake();
    }
}
