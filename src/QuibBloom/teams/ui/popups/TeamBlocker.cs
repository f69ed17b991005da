/*
 * Holds the one set of blockers that the team popups share, keyed by the id of what each stands
 * behind; Setup and Hide pass straight to it, and a second Setup for an id reuses its sheet.
 */
namespace QorvPlatform.Tessar.Ui;

/// <summary>The team screens' blocker, which fades in.</summary>
[Template(Name)]
public sealed class UIBlocker : BlockerSheet
{
    public const string Name = "Tessar_UIBlocker";

    internal static readonly Blockers All = new(Name, fadesIn: true);

    public static IReadOnlyDictionary<int, BlockerSheet> Instances => All.Instances;

    public static void Setup(
        int targetInstanceID, Action? onClick = null, string sortingLayer = Blockers.Front, int sortingOrder = 30000) =>
        All.Setup(targetInstanceID, onClick, sortingLayer, sortingOrder);

    public static void Hide(int targetInstanceID) => All.Hide(targetInstanceID);
}
