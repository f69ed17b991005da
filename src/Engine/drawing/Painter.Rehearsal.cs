namespace Engine;

// A software driver compiles each way of drawing when it is first used, which takes several frames' time.
// So once the pictures are loaded, while the title still shows, every way is used once and then painted over.
public sealed partial class Painter
{
    Rehearsal rehearsal;

    enum Rehearsal
    {
        NotYet,
        Due,
        Done,
    }

    internal async Task Preload(List<Art> pictures, Action<float>? progress)
    {
        await Pictures.Preload(pictures, progress);
        Task.Run(NativeHeap.Trim).Forget();
        rehearsal = rehearsal == Rehearsal.Done ? Rehearsal.Done : Rehearsal.Due;
    }

    void Rehearse()
    {
        rehearsal = Rehearsal.Done;
        if (gpu == null || Pictures.Preloaded.Count == 0)
        {
            return;
        }

        // A picture on a shared page and one with a texture of its own.
        var bySize = Pictures.Preloaded.OrderBy(art => art.Size.X * art.Size.Y).ToList();
        IEnumerable<SceneObject> Sprites() =>
            from art in new[] { bySize[0], bySize[^1] }
            from additive in new[] { false, true }
            select new Sprite(art) { Additive = additive };

        var cast = new SceneObject
        {
            Children =
            {
                Sprites(),
                new Mask(new(4)) { Children = { Sprites() } },
                new Mask(new(4)) { CornerRadius = 1, Children = { Sprites() } },
                new Backdrop { Alpha = 0.5f },
                new Backdrop(),
            },
        };
        ClipToField();
        Visit(cast, View.WorldToPixels, Color.White);
        batch.Flush();
        Canvas.RestoreToCount(1);
        gpu.Flush();
    }
}
