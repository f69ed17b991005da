namespace QorvModule.ZNConsent;

/// <summary>What the consent screens share: a panel, rows from the top down, and one button that ends it.</summary>
public abstract class ConsentScreen : Component
{
    const float Width = 9.6f;
    const float RowGap = 0.26f;
    const float FrameHeight = 2.1f;
    const float UnderTitleY = -4.45f;
    const float QuibPeep = 1.9f;

    readonly Stack rows = new(Axis.Vertical, RowGap);
    readonly List<ConsentToggle> required = [];
    SystemDialog dialog = null!;
    TextButton button = null!;

    protected abstract string TitleKey { get; }

    protected abstract string ButtonKey { get; }

    /// <summary>The first thing a new player sees should show the game's name, so these screens leave the title clear.</summary>
    protected virtual bool GreetsUnderTitle => false;

    /// <summary>Only for a screen whose button agrees to nothing.</summary>
    protected virtual bool BackKeyConfirms => false;

    float InnerWidth => dialog.Panel.InnerWidth;

    protected bool IsReady => required.TrueForAll(toggle => toggle.IsOn);

    public virtual void Show() => Object.Active = true;

    public void Hide() => Object.Active = false;

    protected sealed override void Build()
    {
        var linker = Object.AddComponent<TextLinker>();
        dialog = Object.Add(new SystemDialog(TitleKey, Width) { Escaped = BackKeyConfirms ? Confirm : null });
        dialog.Backdrop.Clicked = () => linker.OnPointerClick(Input.Pointer);
        dialog.Panel.Title.Name = TitleKey;
        dialog.Panel.Add(rows);
        AddRows();

        button = new TextButton(ButtonKey, ButtonColor.Orange, 5.8f, ButtonSize.Large) { Clicked = Confirm };
        button.Caption.Name = ButtonKey;
        rows.Add(new Box(new(InnerWidth, 0.1f), Color.Clear));
        rows.Add(button);
        rows.Arrange();
        dialog.Panel.Size = new(Width, rows.Length + FrameHeight);
        rows.Y = (dialog.Panel.Top + dialog.Panel.Bottom) / 2;
        Place(dialog.Panel);

        CheckToggleStatus();
        Object.AddComponent<FindAndLocalizeAllText>();
    }

    protected abstract void AddRows();

    /// <summary>What the button does.</summary>
    protected abstract void Confirm();

    protected void CheckToggleStatus()
    {
        button.Interactable = IsReady;
        button.Color = IsReady ? ButtonColor.Orange : ButtonColor.Grey;
    }

    /// <summary>The row keeps its height in every language; a longer text is set smaller.</summary>
    protected void AddText(string key, float height) => rows.Add(new Box(new(InnerWidth, height), Color.Clear)
    {
        Children =
        {
            new Label(key, Lettering.Body with { LineHeight = 1.3f })
            {
                Name = key, Wraps = true, MaxWidth = InnerWidth, MaxHeight = height,
            },
        },
    });

    protected ConsentToggle AddOptional(string key, Action changed) =>
        rows.Add(new ConsentToggle(key, InnerWidth) { Changed = changed });

    protected void AddRequired(string key, Action changed) => required.Add(AddOptional(key, changed));

    void Place(Panel panel)
    {
        if (GreetsUnderTitle)
        {
            dialog.Backdrop.Dim = Color.Clear;
            dialog.Backdrop.Blurs = false;
            panel.Y = UnderTitleY;
        }
        else
        {
            panel.Y = -QuibPeep / 2;
            panel.Add(new Sprite("quib-happy") { Width = 3.6f, Y = panel.Size.Y / 2 + QuibPeep, Order = -1 });
        }
    }
}
