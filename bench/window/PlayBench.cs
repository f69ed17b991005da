/*
 * Plays a level in the real window with made-up mouse clicks and prints the frame times and the
 * memory allocated. Run opens the game through InWindow and hands it Play, which other benchmarks
 * also use within their own scripts. PlayLevel lets an AutoPlayer choose the shots, and Click
 * carries them out. The waiting is done by awaiting Frame and not by blocking, as the game has to
 * go on meanwhile.
 */
using SDL;
using static SDL.SDL3;

namespace Bench;

/// <summary>A crowded level in the real window, played by mouse from the first shot to the last star.</summary>
static class PlayBench
{
    const int Level = 24;
    const int SpareMoves = 20;

    public static void Run(params string[] arguments) => InWindow.Run(nextLevel: 1, Play, arguments);

    public static async Task Play()
    {
        Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(LevelTool.AllLevels[Level - 1]));
        await Frame.Until(() => !Scene.IsSceneChanging);
        var steps = Time.FrameCount;
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var frames = InWindow.Frames;
        // Cleared after the scene change, so that loading the level is not among the frames.
        frames.Clear();

        await PlayLevel(PlaySceneHandler.Current!.puzzleCtrl);

        var bytes = (GC.GetAllocatedBytesForCurrentThread() - allocated) / (Time.FrameCount - steps);
        var way = Application.Arguments.Contains("--cpu") ? "on the processor" : "through OpenGL";
        Console.WriteLine($"Level {Level} at {View.PixelWidth} x {View.PixelHeight} {way}, to {Scene.currentPopup?.Name}: "
            + InWindow.SlowFrames());
        Console.WriteLine($"  a frame: {InWindow.Spread()}, {bytes} bytes allocated");
    }

    static async Task PlayLevel(PuzzleCtrl ctrl)
    {
        await Frame.Until(() => ctrl.IsIdle);
        ctrl.AddMove(SpareMoves);
        var player = new AutoPlayer(ctrl.Round);
        while (ctrl.Round.CanShoot)
        {
            await Frame.Until(() => ctrl.IsIdle && Scene.currentPopup == null && Scene.IsSettled);
            var move = player.Choose();
            // A shot uses the current ammo, so another choice has to be brought up by a click
            // first.
            if (move.Ammo != Ammo.Current)
            {
                await Click(World.Find(move.Ammo == Ammo.Next ? "Swap" : "StreakGauge")!.WorldPosition);
            }

            await Click(ctrl.PointAt(move.Angle));
        }

        await Frame.Until(() => Scene.IsPopupOpen(ctrl.Round.IsCleared ? "ClearPopup" : "ContinuePopup"));
        await Frame.Delay(2);
    }

    static async Task Click(Vector2 world)
    {
        PushButton(world, isDown: true);
        // Press and release are apart in time, so that they reach the game in different frames.
        await Frame.Delay(0.25);
        PushButton(world, isDown: false);
        await Frame.Delay(0.1);
    }

    static unsafe void PushButton(Vector2 world, bool isDown)
    {
        var pixel = View.ToPixels(world);
        var type = isDown ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP;
        var click = new SDL_Event { button = new() { type = type, button = (byte)SDL_BUTTON_LEFT, down = isDown } };
        (click.button.x, click.button.y) = (pixel.X, pixel.Y);
        // SDL copies the event into its queue, so a pointer to a local is enough.
        SDL_PushEvent(&click);
    }
}
