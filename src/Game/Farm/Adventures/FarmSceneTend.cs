namespace Shopvane;

/// <summary>Something to do at a place, for heroes of one kind: clips one after another, each with a sound if there is one.</summary>
public class FarmSceneTend : Component
{
    public HeroType heroType;

    public string[] TendAnims = [];
    public string[] SoundNames = [];

    /// <summary>What it takes into its hand for that, in the words of the figures' rig.</summary>
    public string Prop1 = "";

    /// <summary>How likely it is chosen, beside the others.</summary>
    public float Probability = 1f;

    public bool IsValid => TendAnims.Length > 0 && (SoundNames.Length == 0 || SoundNames.Length == TendAnims.Length);

    /// <summary>Knights do what heroes do.</summary>
    public bool IsFor(HeroType type) => heroType == (type == HeroType.Knight ? HeroType.Hero : type);
}
