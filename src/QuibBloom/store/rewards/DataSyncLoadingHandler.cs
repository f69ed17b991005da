namespace QuibBloom;

/// <summary>Says at the foot of the screen that saved data is being synced. It is no popup and outlives the scene.</summary>
[Template(nameof(DataSyncLoadingHandler))]
public sealed class DataSyncLoadingHandler : Component
{
    /// <summary>Pixels between the note and the screen's lower edge, or the banner on it.</summary>
    public const float DEFAULT_TEXT_POS_Y = 24.2f;

    const float NoteHeight = 1.2f;

    static DataSyncLoadingHandler? instance;

    readonly Anchor foot = new(0, -1);

    public static void Show()
    {
        instance ??= World.Keep(Templates.Create(nameof(DataSyncLoadingHandler))).Get<DataSyncLoadingHandler>()!;
        var pixels = DEFAULT_TEXT_POS_Y + (Brimwell.IsRich ? 0 : AdManager.GetBannerHeightInPixel());
        instance.foot.Offset = new(0, CommonTool.ConvertPixelToWorldLength(pixels) + NoteHeight / 2);
        instance.Object.Active = true;
    }

    public static void Hide() => instance?.Object.Active = false;

    protected override void Build()
    {
        Object.Order = Layer.Lock + 1;
        Object.Add(foot).Children.Add(
        [
            new Sprite("toast") { Size = new(6.6f, NoteHeight) },
            new Sprite("spinner") { X = -2.55f, Width = 0.8f, Components = { new RotationLoop { speed = -4 } } },
            new Label("Syncing your game...", Lettering.Counter with { Size = 0.5f }) { X = 0.45f, MaxWidth = 4.9f },
        ]);
    }
}
