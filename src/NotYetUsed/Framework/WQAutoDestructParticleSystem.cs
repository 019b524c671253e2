namespace Shopvane;

/// <summary>Ends its object when its sparks are gone.</summary>
public class WQAutoDestructParticleSystem : Component
{
    public override void LateUpdate()
    {
        if (Get<ParticleSystem>() is { } particles && !particles.IsAlive())
            Destroy(Owner);
    }
}
