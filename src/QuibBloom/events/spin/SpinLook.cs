namespace QuibBloom;

/// <summary>The dress of the wheel: a sunflower for the free spin, a pink flower for the bonus.</summary>
sealed record SpinLook(
    string Title, string Description, Color Outline, string Banner, string Face, string Flower, string Bunting, string Tub,
    string Lamps)
{
    public static readonly SpinLook Daily = new(
        "Lucky Spin Time!", "Spin Daily!\nand get awesome rewards!", Palette.Indigo, "bg_title-facebook", "spin-wheel-daily",
        "bg_bonusSpin", "img_bonusSpin_top", "img_bonusSpin_bottom", "bg_shine_bonusSpinx2");

    public static readonly SpinLook Bonus = new(
        "Bonus Spin Time!", "Bonus Spin!\nand get awesome rewards!", Palette.Forest, "bg_title-normal", "spin-wheel-bonus",
        "bg_luckySpin", "img_luckySpin_top", "img_luckySpin_bottom", "bg_shine_luckySpinx2");
}
