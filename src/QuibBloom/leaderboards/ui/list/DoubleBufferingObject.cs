/*
 * Keeps a pair of objects in which one is visible and the other hidden, and lets SwapBuffer
 * exchange their roles.
 */
namespace QorvPlatform.Strevik.Template;

public interface IBufferObject
{
    string Name { get; }

    void SetActiveObject(bool isActive);

    void OnChangedToFrontBuffer();

    void OnChangedToBackBuffer();
}

/// <summary>Two things of a kind that take turns: one is shown while the other is made ready.</summary>
public sealed class DoubleBufferingObject<T> where T : IBufferObject
{
    public DoubleBufferingObject(T first, T second)
    {
        FrontBuffer = first;
        BackBuffer = second;
        first.SetActiveObject(true);
        second.SetActiveObject(false);
    }

    public T FrontBuffer { get; private set; }

    public T BackBuffer { get; private set; }

    public void SwapBuffer()
    {
        FrontBuffer.SetActiveObject(false);
        BackBuffer.SetActiveObject(true);
        (FrontBuffer, BackBuffer) = (BackBuffer, FrontBuffer);
        // The roles are already exchanged here, so each object hears of its new one. A table that
        // goes to the back empties itself, so whatever is still needed from it, such as its
        // offset, must be read before the swap.
        FrontBuffer.OnChangedToFrontBuffer();
        BackBuffer.OnChangedToBackBuffer();
    }
}
