namespace QuibBloom;

/// <summary>Playing tips of two short lines, each with a picture.</summary>
static class Tips
{
    public static readonly (string Text, string Picture)[] All =
    [
        ("Bounce a shot off the wall\nto reach the tight spots.", "bubble-blue"),
        ("Pop high! Whatever hangs\nbelow comes tumbling down.", "bubble-red"),
        ("Wrong color? Tap the waiting\nbubble to swap the two.", "bubble-green"),
        ("Moves that are left at the end\nturn into extra points.", "bubble-yellow"),
        ("A baby that falls is saved too.\nCut what it hangs from!", "baby-happy"),
    ];

    static int shownCount;

    public static string Next() => All[shownCount++ % All.Length].Text;
}
