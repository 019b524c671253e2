namespace Shopvane;

/// <summary>Lets clips and buttons start particles.</summary>
public class StartParticleSystem : Component
{
    public ParticleSystem? SystemToPlay;

    [Callable]
    public void PlayParticle() => SystemToPlay.Alive()?.Play();
}
