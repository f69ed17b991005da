namespace QuibBloom;

/// <summary>The plate that says how much is in the pig.</summary>
sealed class SavedCoins : Sprite
{
    public SavedCoins() : base("pill")
    {
        Size = new(3.5f, 1.1f);
        Children.Add([new Sprite("coin") { X = -1.5f, Width = 1.35f }, Counter]);
    }

    public NumberCounter Counter { get; } = new(Lettering.Counter with { Size = 0.75f }) { Position = new(0.35f, 0.02f) };
}
