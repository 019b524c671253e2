namespace Shopvane;

/// <summary>Something that heroes of one kind do at a place: clips that play one after another, each with a sound if there is one.</summary>
public class FarmSceneTend : Component
{
    public HeroType heroType;

    public string[] TendAnims = [];
    public string[] SoundNames = [];

    /// <summary>What the hero holds meanwhile, as the figures' rig calls it.</summary>
    public string Prop1 = "";

    /// <summary>The weight of this activity when one is chosen at random.</summary>
    public float Probability = 1f;

    public bool IsValid => TendAnims.Length > 0 && (SoundNames.Length == 0 || SoundNames.Length == TendAnims.Length);

    /// <summary>Whether heroes of this type do it. Knights do what heroes do.</summary>
    public bool IsFor(HeroType type) => heroType == (type == HeroType.Knight ? HeroType.Hero : type);
}
