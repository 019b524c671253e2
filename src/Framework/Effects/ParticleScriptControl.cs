namespace Shopvane;

/// <summary>Several effects of one figure, of which it shows the one that fits its work.</summary>
public sealed class ParticleScriptControl : Component
{
    public ParticleSystem[] particlelist = [];

    /// <summary>Clips can switch it.</summary>
    public bool TriggerPlay;

    private bool mCurTriggerPlay;
    private ParticleSystem? particleSystem;

    public override void Start() => setParticleSystem(0);

    public override void Update() => simulate();

    /// <summary>Chooses one, which rests until the next start.</summary>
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
