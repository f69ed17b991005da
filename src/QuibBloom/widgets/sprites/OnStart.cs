namespace QuibBloom;

/// <summary>Lets a scene object, which has no hooks of its own, do something once its initialiser has set it up.</summary>
sealed class OnStart(Action action) : Component
{
    protected override void Start() => action();
}
