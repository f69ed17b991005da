namespace Engine;

/// <summary>A touch area that can have the keyboard to itself.</summary>
public interface IKeyboardFocus
{
    /// <summary>Where in the world an input method should put its candidates; null for an area that takes no text.</summary>
    Rect? Caret => null;

    void OnKey(KeyStroke stroke);

    void OnText(string text) { }

    /// <summary>What an input method has gathered so far, such as half a Hangul syllable; empty when it is done.</summary>
    void OnComposition(string text) { }

    void OnFocusLost();
}
