namespace QuibBloom;

/// <summary>A button that clicks. Handlers need not play the button sound themselves. Give it any children as its face.</summary>
public class GameButton(Vector2 size) : Button(size)
{
    /// <summary>What a tap sounds like; null for a button whose action has a sound of its own.</summary>
    public string? Sound { get; set; } = "common_button";

    protected override void OnClick()
    {
        if (Sound != null)
        {
            ZNSoundHelper.Play(Sound);
        }

        base.OnClick();
    }
}
