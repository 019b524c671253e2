namespace QXFamily;

/// <summary>What a family's skill takes off a time, in thousandths.</summary>
public sealed class FamilyMateAddition(int level, SkillFeature feature, int share)
{
    public int level = level;
    public SkillFeature feature = feature;
    public int acce_Num = share;
}
