/*
 * Keeps one set of blockers for the leaderboard screens, addressed by id: the static calls forward
 * to All, which HoverBubble uses too, so Hide needs the id that was given to Setup.
 */
using QorvPlatform.Tessar.Ui;

namespace QorvPlatform.Strevik.Template;

/// <summary>The leaderboards' blocker, which is there at once.</summary>
[Template(Name)]
public sealed class UIBlocker : BlockerSheet
{
    public const string Name = "Strevik_UIBlocker";

    internal static readonly Blockers All = new(Name, fadesIn: false);

    public static IReadOnlyDictionary<int, BlockerSheet> Instances => All.Instances;

    public static void Setup(int id, Action? onClick = null, string sortingLayer = Blockers.Front, int sortingOrder = 30000) =>
        All.Setup(id, onClick, sortingLayer, sortingOrder);

    public static void Hide(int id) => All.Hide(id);
}
