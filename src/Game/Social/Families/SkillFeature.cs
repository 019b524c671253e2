namespace QXFamily;

/// <summary>What a family's skill makes faster.</summary>
public enum SkillFeature
{
    Crop = 1,
    Anim = 2,
    Mill = 3,
}
