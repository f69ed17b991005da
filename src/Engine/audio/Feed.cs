namespace Engine;

/// <summary>Hands a clip's samples to the mixer without ever making it wait.</summary>
abstract class Feed(bool loop)
{
    protected const float ToUnit = 1f / short.MaxValue;

    public volatile bool Loop = loop;

    public abstract bool HasEnded { get; }

    /// <summary>False at the end, and while the next frame is not decoded yet.</summary>
    public abstract bool TryRead(out Vector2 frame);

    public virtual void Close() { }
}
