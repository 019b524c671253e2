namespace Shopvane;

/// <summary>Destroys its object when the particles are gone.</summary>
public class WQAutoDestructParticleSystem : Component
{
    public override void LateUpdate()
    {
        if (Get<ParticleSystem>() is { } particles && !particles.IsAlive())
            Destroy(Owner);
    }
}
