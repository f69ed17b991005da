/*
 * Sets the bubble that the designer paints with. The button handlers call SetBrush with a colour
 * code and a type, and it stores a new bubble in editCtrl.currentBubble. That one counts; the
 * currentBubble of this class only previews it, and ShowBrush copies the one to the other.
 */
namespace QuibBloom;

// The brush buttons.
public sealed partial class EditSceneHandler
{
    public void OnClickRed() => SetBrush((int)BubbleColor.Red, BubbleType.Normal);
    public void OnClickGreen() => SetBrush((int)BubbleColor.Green, BubbleType.Normal);
    public void OnClickBlue() => SetBrush((int)BubbleColor.Blue, BubbleType.Normal);
    public void OnClickYellow() => SetBrush((int)BubbleColor.Yellow, BubbleType.Normal);
    public void OnClickPurple() => SetBrush((int)BubbleColor.Purple, BubbleType.Normal);
    public void OnClickOrange() => SetBrush((int)BubbleColor.Orange, BubbleType.Normal);
    public void OnClickRamdomColor() => SetBrush(ColorCode.Random, BubbleType.Normal);
    public void OnClickRandomDuo() => SetBrush(ColorCode.Random, BubbleType.Duo);
    /// <summary>
    /// Null keeps the colour at hand: after red, this gives a red GhostEnable brush.
    /// </summary>
    public void OnClickGhostEnable() => SetBrush(null, BubbleType.GhostEnable);
    public void OnClickGhostDisable() => SetBrush(null, BubbleType.GhostDisable);
    public void OnClickPlus() => SetBrush(null, BubbleType.Plus);
    public void OnClickMinus() => SetBrush(null, BubbleType.Minus);
    public void OnClickPaint() => SetBrush(null, BubbleType.Paint);
    /// <summary>
    /// Zero is a value, not an absence, so the colour at hand is replaced by code 0.
    /// </summary>
    public void OnClickIce() => SetBrush(0, BubbleType.Ice);
    public void OnClickMorph() => SetBrush(0, BubbleType.Morph);
    public void OnClickFire() => SetBrush(0, BubbleType.Fire);
    public void OnClickLightning() => SetBrush(0, BubbleType.Lightning);
    public void OnClickFirecracker() => SetBrush(0, BubbleType.Firecracker);
    public void OnClickRainbow() => SetBrush(0, BubbleType.Rainbow);
    public void OnClickCloud() => SetBrush(0, BubbleType.Cloud);
    public void OnClickMetal() => SetBrush(0, BubbleType.Metal);
    public void OnClickSpike() => SetBrush(0, BubbleType.Spike);
    public void OnClickSpikeEnable() => SetBrush(0, BubbleType.SpikeEnable);
    public void OnClickSpikeDisable() => SetBrush(0, BubbleType.SpikeDisable);
    /// <summary>
    /// The three wood brushes share one type and differ only in the colour code: 0, 1 or 2.
    /// </summary>
    public void OnClickWood1() => SetBrush(0, BubbleType.Wood);
    public void OnClickWood2() => SetBrush(1, BubbleType.Wood);
    public void OnClickWood3() => SetBrush(2, BubbleType.Wood);
    public void OnClickBaby() => SetBrush(null, BubbleType.Baby);
    public void OnClickCarrot() => SetBrush(0, BubbleType.Carrot);
    public void OnClickWolf() => SetBrush(0, BubbleType.Wolf);

    /// <summary>Loading a level and moving rows change the brush too.</summary>
    protected override void Update()
    {
        // KeepBrush, for one, puts back only the controller's brush, and the preview catches up
        // here on the next update.
        if (currentBubble.bubbleInfo != editCtrl.currentBubble)
        {
            ShowBrush();
        }
    }

    /// <summary>Without a colour the brush keeps its own.</summary>
    void SetBrush(int? color, BubbleType type)
    {
        // The old brush is read for its colour before the new one replaces it.
        editCtrl.currentBubble = new Bubble(0, 0, color ?? editCtrl.currentBubble.c, type);
        ShowBrush();
    }

    void ShowBrush()
    {
        currentBubble.SetData(editCtrl.currentBubble, BubbleState.Stay);
        // The zoom depends on the piece, so it is set after SetData has applied the new brush.
        currentBubble.Object.Zoom = BrushPalette.ZoomOf(currentBubble.Piece);
    }
}
