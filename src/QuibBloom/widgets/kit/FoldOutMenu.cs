namespace QuibBloom;

/// <summary>A button from which others fan out to the right. While it is open, a tap anywhere else folds it in.</summary>
public sealed class FoldOutMenu : Component
{
    public const float MoveSeconds = 0.2f;

    const float ItemGap = 1.7f;
    const float TrayHeight = 1.55f;

    readonly Curtain bigclose = new() { Name = "MenuCatcher", Order = -1 };
    readonly Curtain curtain = new() { Order = 3 };
    readonly Sprite tray = new("toast") { Pivot = new(0, 0.5f), X = -TrayHeight / 2 };
    readonly List<(SceneObject Item, Func<bool>? IsOffered)> items = [];
    SceneObject[] shown = [];

    public IconButton Button { get; } = new("icon_menu") { Name = "Menu", Order = 2 };

    public bool isOpened { get; private set; }

    /// <summary>Called before the items appear.</summary>
    public Action? Opening { get; set; }

    /// <summary>Called when the items have slid back.</summary>
    public Action? Closed { get; set; }

    /// <param name="item">Takes the next place to the right.</param>
    /// <param name="isOffered">Asked at each opening; an item that is not offered leaves no gap.</param>
    public void Add(SceneObject item, Func<bool>? isOffered = null)
    {
        item.Active = false;
        item.Order = 1;
        items.Add((Object.Add(item), isOffered));
    }

    public void Toggle()
    {
        StopAllRoutines();
        isOpened = !isOpened;
        StartRoutine(isOpened ? Open() : Close());
    }

    /// <summary>Folded in at once, wherever it stood.</summary>
    public void Reset()
    {
        StopAllRoutines();
        isOpened = bigclose.Active = curtain.Active = tray.Active = false;
        items.ForEach(entry => entry.Item.Active = false);
    }

    protected override void Build()
    {
        Button.Clicked = bigclose.Clicked = Toggle;
        Object.Children.Add([bigclose, tray, Button, curtain]);
        Reset();
    }

    IEnumerator Open()
    {
        Opening?.Invoke();
        shown = [.. items.Where(entry => entry.IsOffered?.Invoke() != false).Select(entry => entry.Item)];
        Array.ForEach(shown, item => item.Active = true);
        curtain.Active = bigclose.Active = tray.Active = true;
        yield return Motion.Over(MoveSeconds, share => Spread(Ease.OutQuad.At(share)));
        curtain.Active = false;
    }

    IEnumerator Close()
    {
        curtain.Active = true;
        yield return Motion.Over(MoveSeconds, share => Spread(1 - Ease.OutQuad.At(share)));
        Reset();
        Closed?.Invoke();
    }

    void Spread(float share)
    {
        for (var i = 0; i < shown.Length; i++)
        {
            shown[i].X = ItemGap * (i + 1) * share;
        }

        tray.Size = new(ItemGap * shown.Length * share + TrayHeight, TrayHeight);
        tray.Alpha = share;
    }
}
