namespace Shopvane;

/// <summary>Holds the effects of a figure, and plays the one that fits its work.</summary>
public sealed class ParticleScriptControl : Component
{
    public ParticleSystem[] particlelist = [];

    /// <summary>Whether the effect plays. Clips can switch it.</summary>
    public bool TriggerPlay;

    private bool mCurTriggerPlay;
    private ParticleSystem? particleSystem;

    public override void Start() => setParticleSystem(0);

    public override void Update() => simulate();

    /// <summary>Chooses an effect, which only plays once <see cref="TriggerPlay"/> is switched on again.</summary>
    public void setParticleSystem(int index)
    {
        if (index >= particlelist.Length)
            return;
        particleSystem = particlelist[index];
        particleSystem.Stop();
    }

    public void simulate()
    {
        if (particleSystem == null || TriggerPlay == mCurTriggerPlay)
            return;
        mCurTriggerPlay = TriggerPlay;
        if (TriggerPlay)
            particleSystem.Play();
        else
            particleSystem.Stop();
    }
}
