/*
 * Builds the promotion screen and works out where its buttons stand. Build hangs the scrolling
 * row, still inactive, at the bottom edge; AddMain and AddToLineup then supply the one large
 * button and the row of icons. PlaceLineup derives positions from the order of the list, so a
 * change to that list must be followed by a call to it.
 */
namespace QuibBloom;

public sealed partial class CrossPromotionManagerV2
{
    const float IconSize = 0.175f * View.Width;
    const float ScrollSensitivity = 0.005f * View.Width;

    // A quarter of the fifth icon peeps in, which says that the row scrolls.
    const float IconGap = (View.Width - 4.25f * IconSize) / 5;
    const int IconsThatScroll = 5;
    const float MainSize = 2.3f;

    readonly SceneObject screen = new("Promotions");
    readonly ScrollView content = new(new(View.Width, IconSize * 1.1f), Axis.Horizontal) { Active = false };
    readonly List<CP_BtnLineup> cpBtn_lineupList = [];
    CP_BtnMain? cpBtn_main;

    public int MainCount => cpBtn_main == null ? 0 : 1;

    public int LineupCount => cpBtn_lineupList.Count;

    /// <summary>
    /// Follows the current mode, so Hide has to run before Show changes the mode, or the wrong set
    /// would be switched off. In MAIN mode a button must exist, which Show checks through
    /// MainCount.
    /// </summary>
    IEnumerable<CrossPromotionButton> Buttons => mode == CP_Mode.LINEUP ? cpBtn_lineupList : [cpBtn_main!];

    /// <summary>Moves so many icons from the front of the row to its end.</summary>
    public void RotateOrder(int cnt)
    {
        // A row of one or none stays as it is, since turning it changes nothing.
        for (var i = 0; i < cnt && LineupCount > 1; i++)
        {
            cpBtn_lineupList.Add(cpBtn_lineupList[0]);
            cpBtn_lineupList.RemoveAt(0);
        }

        PlaceLineup();
    }

    protected override void Build()
    {
        screen.Add(new Anchor(0, -1) { Offset = new(0, content.Size.Y / 2 + 0.05f), Children = { content } });
        Object.Add(screen);
    }

    void AddMain(CrossPromotion promotion)
    {
        cpBtn_main = new CP_BtnMain(this, promotion);
        cpBtn_main.SetLocalScale(MainSize);
        screen.Add(new Anchor(-1, 1) { Offset = new(MainSize / 2 + 0.3f, -MainSize / 2 - 0.3f), Children = { cpBtn_main } });
    }

    void AddToLineup(CrossPromotion promotion)
    {
        var button = content.Content.Add(new CP_BtnLineup(this, promotion));
        button.SetLocalScale(IconSize);
        cpBtn_lineupList.Add(button);
        PlaceLineup();
    }

    void PlaceLineup()
    {
        var icons = IconSize * LineupCount;
        // With four icons the row is just as wide as the view and the gap is (1 - 0.7) / 5 = 0.06
        // of it. With five it grows to 0.875 + 6 * 0.05125 = 1.1825 view widths, so it scrolls.
        content.ContentLength = LineupCount >= IconsThatScroll ? icons + IconGap * (LineupCount + 1) : View.Width;
        var gap = (content.ContentLength - icons) / (LineupCount + 1);
        for (var i = 0; i < LineupCount; i++)
        {
            cpBtn_lineupList[i].X = gap + IconSize / 2 + i * (IconSize + gap);
        }
    }
}
