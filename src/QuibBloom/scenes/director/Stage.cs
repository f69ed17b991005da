namespace QuibBloom;

/// <summary>The director's presence in the world: it runs its routines, listens for the back key and holds its sheets.</summary>
internal sealed class Stage : Component
{
    public Curtain Curtain { get; } = World.Keep(new Curtain { Active = false });

    public FadeTransition Transition { get; } = new();

    protected override void Awake() => Input.BackPressed += Scene.Escape;
}
