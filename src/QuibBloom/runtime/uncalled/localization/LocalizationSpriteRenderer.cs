namespace QorvModule.Localization;

/// <summary>Gives the <see cref="Sprite"/> that carries it the picture of the current language.</summary>
public class LocalizationSpriteRenderer : LocalizedComponent
{
    /// <summary>The name of the sprite's first picture unless set.</summary>
    public string? spriteKey;

    Sprite Sprite => (Sprite)Object;

    protected override void Awake() => spriteKey = string.IsNullOrEmpty(spriteKey) ? Sprite.Image : spriteKey;

    protected override void Reload()
    {
        if (spriteKey != null && LocalizationHelper.GetSprite(spriteKey) is { } picture)
        {
            Sprite.Art = picture;
        }
    }
}

/// <summary>For a control's picture, which is a <see cref="Sprite"/> like any in the world.</summary>
public sealed class LocalizationImage : LocalizationSpriteRenderer;
