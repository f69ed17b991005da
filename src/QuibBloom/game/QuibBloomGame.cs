namespace QuibBloom;

/// <summary>The game as its hosts see it, and the one table of what is wired up in which load phase.</summary>
public sealed class QuibBloomGame : Game
{
    public override string ProductName => "Quib Bloom";
    public override string CompanyName => "Zintra";
    public override string Identifier => "com.zintra.quibbloom";
    public override string FirstScene => "LoadingScene";
}
