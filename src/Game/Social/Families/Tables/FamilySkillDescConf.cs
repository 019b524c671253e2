namespace QXFamily;

/// <summary>What a skill of a family saves at a level, in thousandths.</summary>
public class FamilySkillDescConf
{
    /// <summary>A <see cref="SkillFeature"/>.</summary>
    public int catogory;

    public int level, amount;
    public string desc = "";
}
