namespace QuibBloom;

/// <summary>One to three counters above a reward popup, for its rewards to fly into.</summary>
[Template(Name)]
public sealed partial class TopItemInfoOverlay : Component, IUIOverlay
{
    public const string Name = "TopItemInfoOverlay";

    /// <summary>Names the lives among the item ids.</summary>
    public const string Heart = "heart";

    const float SlotY = -0.83f;

    // Three counters at their full size would touch each other and the edges.
    const float SlotZoom = 0.92f;

    static readonly float[][] AlignStandard = [[1.16f], [-3.12f, 1.16f], [-3.68f, 0, 3.68f]];

    public enum Type
    {
        First,
        Second,
        Third,
    }

    public int Order => Layer.PopupOverlays;

    UISet[] UiSets { get; } = [new(), new(), new()];

    public void OnEnterUIOveray(object param)
    {
        Array.ForEach(UiSets, slot => slot.Active = false);
        if (param is not Param { itemIds: { Length: >= 1 and <= 3 } itemIds })
        {
            Debugger.Assert(false, $"{Name} needs one to three item ids.");
            return;
        }

        foreach (var (slot, itemId, x) in UiSets.Zip(itemIds, AlignStandard[itemIds.Length - 1]))
        {
            ApplyUISet(slot, x, itemId);
        }
    }

    public void OnLeaveUIOveray()
    {
    }

    /// <summary>Flies a gained item into its counter, which then counts up. <paramref name="onEnd"/> always runs, once.</summary>
    public void ShowGetAnimation(string itemId, Type type, SceneObject from, float startScale, Action? onEnd)
    {
        var slot = UiSets[(int)type];
        var flown = itemId == Heart ? ItemId.InfiniteMinutes : itemId;
        if (!ItemGainAnimation.Show(flown, from, slot.Icon, Land, startScale, endScale: 0.5f, Ease.OutSine))
        {
            Land();
        }

        void Land()
        {
            slot.RefreshText(flown, onAnimation: true);
            slot.PunchScale(0.08f, 0.25f);
            onEnd?.Invoke();
        }
    }

    protected override void Build() => Object.Add(new Anchor(0, 1)).Children.Add(UiSets);

    static void ApplyUISet(UISet uiSet, float x, string itemId)
    {
        uiSet.KillTweens();
        uiSet.Active = true;
        uiSet.Position = new(x, SlotY);
        uiSet.Zoom = SlotZoom;
        uiSet.RefreshText(itemId, onAnimation: false);
    }

    public sealed class Param
    {
        /// <summary>From left to right.</summary>
        public string[] itemIds = [];
    }
}
