namespace QorvPlatform.Tessar.Ui;

/// <summary>
/// The sample of what a game must supply for these screens. This game's own terms are <see cref="QuibBloom.TessarCustom"/>.
/// </summary>
public sealed class TessarCustom : Tessar
{
    public const int UnlockLevel = 22;
    public const int TeamCreatePrice = 35;

    public override bool IsOpen => TeamSceneHandler.MyLevel >= UnlockLevel;
}
