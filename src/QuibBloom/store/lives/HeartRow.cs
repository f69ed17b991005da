namespace QuibBloom;

/// <summary>One small heart for each life that the player can hold; those that are used up are empty.</summary>
sealed class HeartRow() : Stack(Axis.Horizontal, 0.05f)
{
    const float RoomAcross = 6.4f;
    const float LargestHeart = 0.95f;

    public void Show(int count, int max)
    {
        DestroyChildren();
        for (var i = 0; i < max; i++)
        {
            Add(new Sprite(i < count ? "img_heart" : "heart-empty") { Width = Math.Min(LargestHeart, RoomAcross / max) });
        }

        Arrange();
    }
}
