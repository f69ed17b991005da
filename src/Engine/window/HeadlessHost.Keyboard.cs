using System.Globalization;

namespace Engine;

// The virtual keyboard. Each call takes a step.
public sealed partial class HeadlessHost
{
    public void Escape() => Send(Input.Happening.Back, default);

    /// <summary>Types into whatever has the focus, a character at a time. A line break is the Enter key.</summary>
    public void Type(string text)
    {
        for (var characters = StringInfo.GetTextElementEnumerator(text); characters.MoveNext();)
        {
            if (characters.GetTextElement() is var character and not "\n")
            {
                Keyboard.ReportText(character);
            }
            else
            {
                Type(Key.Enter);
            }
        }

        Step();
    }

    /// <summary>Presses the keys in order and lets them go: <c>Type(Key.Control, Key.A)</c>.</summary>
    public void Type(params Key[] chord)
    {
        Array.ForEach(chord, key => Keyboard.ReportKey(key, isDown: true));
        Array.ForEach(chord, key => Keyboard.ReportKey(key, isDown: false));
        Step();
    }

    /// <summary>Shows text as an input method does before it is final.</summary>
    public void Compose(string text)
    {
        Keyboard.ReportComposition(text);
        Step();
    }

    /// <summary>Keeps the key down until the result is disposed: <c>using (host.Hold(Key.S)) { ... }</c>.</summary>
    public IDisposable Hold(Key key)
    {
        Keyboard.ReportKey(key, isDown: true);
        Step();
        return new HeldKey(this, key);
    }

    sealed class HeldKey(HeadlessHost host, Key key) : IDisposable
    {
        public void Dispose()
        {
            Keyboard.ReportKey(key, isDown: false);
            host.Step();
        }
    }
}
