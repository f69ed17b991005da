/*
 * Lists one pooled HeartPostRow for each life in HeartPostOffice and moves them to HeartSystem one
 * by one. A row's button calls OnClickGet, which books the life at once and then sends its heart
 * flying to the counter; Land ends the flight and rebuilds the list. Between the two, isCollecting
 * holds back the rebuild that the changed post count would set off, and heartInfo stays frozen.
 */
namespace QuibBloom;

/// <summary>The life post: a row for each life that teammates have sent, collected one at a time.</summary>
[Template(Name)]
public sealed class HeartPostPopupHandler : Popup
{
    public const string Name = "HeartPostPopup";

    const float VisibleLength = 6.8f;
    const float Padding = 0.1f;
    const float HeartScale = 0.33f;

    // The colour of the sunken field that the rows lie in.
    static readonly Color Well = Color.Hex(0xf7dfb4);

    readonly ScrollView scroll = new(new(7.4f, VisibleLength));
    readonly HeartInfo heartInfo = new() { Zoom = 1.15f };
    readonly List<HeartPostRow> list = [];
    readonly SceneObject emptyNote = new("Empty")
    {
        Children =
        {
            new Sprite("heart-post") { Y = 1, Width = 3, Components = { new AnimateUpDown() } },
            new Label("No mail yet.\nLives from your team\narrive here.", Lettering.Body) { Y = -1.7f },
        },
    };

    /// <summary>
    /// True from the booking of a life until Land.
    /// </summary>
    bool isCollecting;

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        // A popup that was closed during a flight may not have reached Land, and a flag left set
        // would block later rebuilds.
        isCollecting = false;
        RefreshPosts();
        scroll.Offset = 0;
        heartInfo.Thaw();
    }

    public void OnClickGet(SceneObject animFrom)
    {
        // At full count the life stays in the post, and the lives popup opens instead.
        if (HeartSystem.CurrentCount == HeartSystem.MaxCount)
        {
            HeartPopupHandler.Show();
            return;
        }

        // Has to come before PostCount changes: its setter raises OnChange at once, and a rebuild
        // would recycle the row whose heart is about to fly.
        isCollecting = true;
        heartInfo.Freeze();
        HeartSystem.CurrentCount++;
        HeartPostOffice.PostCount--;
        BrimwellLogger.InventoryLog(BrimwellStatus.EARN, "heart_post", ItemId.FreeHeart, 1);

        var land = WhileOpen(Land);
        animFrom.Active = false;
        var target = heartInfo.animTarget;
        // When no animation starts, nothing else would call land, and the counter would stay
        // frozen.
        if (!ItemGainAnimation.Show(ItemId.FreeHeart, animFrom, target, land, HeartScale, HeartScale, Ease.InOutSine))
        {
            land();
        }
    }

    public void OnClickClose() => Close();

    public override void OnEscape() => OnClickClose();

    protected override void Build()
    {
        scroll.Add(new MeltingEdges(scroll, Well, Well));
        var panel = new Panel("Life Post", 9.2f, OnClickClose)
        {
            Y = -1.3f,
            Children =
            {
                new Sprite("quib-love") { Y = 6.95f, Width = 3.4f, Order = -1 },
                new Sprite("well") { Y = -0.2f, Size = new(7.5f, VisibleLength + 0.2f), Children = { emptyNote, scroll } },
            },
        };
        Object.Children.Add([panel, new Anchor(0, 1) { Offset = new(0, -1.15f), Children = { heartInfo } }]);
        Object.AddComponent(new PopupAnimation { panel = panel });
    }

    protected override void Awake() => HeartPostOffice.OnChange += OnPostChange;

    protected override void OnDestroy() => HeartPostOffice.OnChange -= OnPostChange;

    // A life that is being collected leaves its row only when it has landed.
    void OnPostChange()
    {
        // The subscription runs from Awake to OnDestroy, so changes also arrive while the popup is
        // closed; OnEnterPopup rebuilds the list anyway.
        if (IsOpen && !isCollecting)
        {
            RefreshPosts();
        }
    }

    void Land()
    {
        isCollecting = false;
        ZNSoundHelper.Play("common_getcoin");
        heartInfo.Thaw();
        heartInfo.PunchScale(0.15f, 0.35f, 2);
        RefreshPosts();
    }

    /// <summary>
    /// Gives all rows back to the pool and lays out new ones from the current count, skipping rows
    /// that are already destroyed.
    /// </summary>
    void RefreshPosts()
    {
        foreach (var row in list.Where(row => !row.IsDestroyed))
        {
            ZNPool.Abandon(row.Object);
        }

        list.Clear();
        for (var i = 0; i < HeartPostOffice.PostCount; i++)
        {
            var row = ZNPool.GetItem<HeartPostRow>(HeartPostRow.TemplateName, scroll.Content)!;
            row.Init(this);
            // Rows hang downwards by their centres: the first at -0.1 - 0.93 = -1.03, the second
            // at -2.89. Two rows make a content length of 3.92.
            row.Object.Position = new(0, -Padding - (i + 0.5f) * HeartPostRow.Height);
            row.Object.Zoom = 1;
            list.Add(row);
        }

        scroll.ContentLength = list.Count * HeartPostRow.Height + 2 * Padding;
        emptyNote.Active = list.Count == 0;
    }
}
