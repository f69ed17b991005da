/*
 * Fills a grid with one pooled button for each action registered at the moment the tab is shown,
 * and gives the buttons back when it is hidden. An owner registered while the tab is open
 * therefore appears at the next showing.
 */
namespace QorvModule.CheatPad;

/// <summary>A button for each action that the <see cref="CheatManager"/> knows.</summary>
[Template(Name)]
public sealed class CheatView : PadView
{
    public const string Name = "CheatView";

    readonly Grid cheatParent = new(2, new(CheatPadButton.Width, 0.9f), 0.15f);
    readonly Space hint = Note("No action is registered. Mark a method with [Cheat] and give its owner to the CheatManager.", 3);
    readonly List<CheatPadButton> buttons = [];

    protected override void Build()
    {
        base.Build();
        Rows.Add([hint, cheatParent]);
    }

    protected override void OnEnable()
    {
        foreach (var info in CheatManager.Instance.GetCheatInfos())
        {
            if (Pool.GetItem<CheatPadButton>(CheatPadButton.Name, cheatParent) is { } button)
            {
                button.Initialize(info);
                buttons.Add(button);
            }
        }

        hint.Active = buttons.Count == 0;
    }

    protected override void OnDisable()
    {
        // The list is emptied once the buttons are back in the pool, or the next hiding would give
        // them back again.
        buttons.ForEach(button => Pool.Abandon(button.Object));
        buttons.Clear();
    }
}
