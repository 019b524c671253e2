namespace QXFamily;

/// <summary>What all members together have brought when a family reaches a level.</summary>
public class FamilyLevelConf
{
    public int level;
    [Column("contribution")] public int needContri;
}
