namespace QuibBloom;

/// <summary>The round red button. Its touch area is larger than its picture, since it sits in corners.</summary>
public sealed class CloseButton : GameButton
{
    public CloseButton() : base(new(1.5f))
    {
        Name = "Close";
        Children.Add(new Sprite("btn-close"));
    }
}
