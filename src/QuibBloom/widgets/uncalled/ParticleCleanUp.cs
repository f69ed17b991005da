namespace QuibBloom;

/// <summary>Destroys a one-shot effect after its set time, whether or not particles are still in the air.</summary>
public sealed class DestroyParticles(float duration) : Component
{
    protected override void Start() => Object.DestroyLater(duration);
}

/// <summary>Destroys the <see cref="Emitter"/> that carries it when its last particle is gone.</summary>
public sealed class ParticleAutoDestroy : Component
{
    protected override void Update()
    {
        if (Object is Emitter { IsAlive: false })
        {
            Object.Destroy();
        }
    }
}
