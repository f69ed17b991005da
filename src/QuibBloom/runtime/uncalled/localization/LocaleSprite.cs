namespace QorvModule.Utility;

/// <summary>Marks a sprite whose picture has words in it. It behaves like any other.</summary>
public sealed class LocaleSprite(string image) : Sprite(image);
