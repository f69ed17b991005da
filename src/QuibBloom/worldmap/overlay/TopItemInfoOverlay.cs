namespace QuibBloom;

/// <summary>One to three counters above a reward popup, for its rewards to fly into.</summary>
[Template(Name)]
public sealed class TopItemInfoOverlay : Component, IUIOverlay
{
    public const string Name = "TopItemInfoOverlay";

    /// <summary>Names the lives among the item ids.</summary>
    public const string Heart = "heart";

    const float SlotY = -0.83f;

    // Three counters at their full size would touch each other and the edges.
    const float SlotZoom = 0.92f;

    static readonly float[][] AlignStandard = [[1.16f], [-3.12f, 1.16f], [-3.68f, 0, 3.68f]];

    readonly ItemSlot[] slots = [new(), new(), new()];

    public enum Type
    {
        First,
        Second,
        Third,
    }

    public int Order => Layer.PopupOverlays;

    public void OnEnterUIOveray(object param)
    {
        Array.ForEach(slots, slot => slot.Active = false);
        if (param is not Param { itemIds: { Length: >= 1 and <= 3 } itemIds })
        {
            Debugger.Assert(false, $"{Name} needs one to three item ids.");
            return;
        }

        foreach (var (slot, itemId, x) in slots.Zip(itemIds, AlignStandard[itemIds.Length - 1]))
        {
            slot.KillTweens();
            (slot.Active, slot.Position, slot.Zoom) = (true, new(x, SlotY), SlotZoom);
            slot.Refresh(itemId, onAnimation: false);
        }
    }

    public void OnLeaveUIOveray()
    {
    }

    /// <summary>Flies a gained item into its counter, which then counts up. <paramref name="onEnd"/> always runs, once.</summary>
    public void ShowGetAnimation(string itemId, Type type, SceneObject from, float startScale, Action? onEnd)
    {
        var slot = slots[(int)type];
        var flown = itemId == Heart ? ItemId.InfiniteMinutes : itemId;
        if (!ItemGainAnimation.Show(flown, from, slot.Icon, Land, startScale, endScale: 0.5f, Ease.OutSine))
        {
            Land();
        }

        void Land()
        {
            slot.Refresh(flown, onAnimation: true);
            slot.PunchScale(0.08f, 0.25f);
            onEnd?.Invoke();
        }
    }

    protected override void Build() => Object.Add(new Anchor(0, 1)).Children.Add(slots);

    public sealed class Param
    {
        /// <summary>From left to right.</summary>
        public string[] itemIds = [];
    }
}
