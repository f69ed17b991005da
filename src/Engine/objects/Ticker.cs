namespace Engine;

/// <summary>Calls an action once a step, after the updates and tweens: the short way for an object to move by itself.</summary>
public sealed class Ticker(Action tick) : Component
{
    protected override void LateUpdate() => tick();
}
