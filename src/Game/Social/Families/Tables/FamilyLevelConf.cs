namespace QXFamily;

/// <summary>How much all members must have contributed together for a level.</summary>
public class FamilyLevelConf
{
    public int level;
    [Column("contribution")] public int needContri;
}
