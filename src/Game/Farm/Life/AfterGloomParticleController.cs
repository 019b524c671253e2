namespace Shopvane;

/// <summary>Stops its object's particles under the gloom.</summary>
public sealed class AfterGloomParticleController : Component, IPollutableEntity
{
    public void SetPolluted(bool polluted)
    {
        var particles = Get<ParticleSystem>()!;
        if (!polluted)
        {
            particles.Play();
            return;
        }
        particles.Stop();
        particles.Clear();
    }
}
