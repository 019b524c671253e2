namespace Shopvane;

/// <summary>Lets clips and buttons set off particles.</summary>
public class StartParticleSystem : Component
{
    public ParticleSystem? SystemToPlay;

    [Callable]
    public void PlayParticle() => SystemToPlay.Alive()?.Play();
}
