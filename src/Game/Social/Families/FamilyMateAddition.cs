namespace QXFamily;

/// <summary>By how much a family's skill shortens a time, in thousandths.</summary>
public sealed class FamilyMateAddition : SavedRecord
{
    public int level = 1;
    public SkillFeature feature = SkillFeature.Crop;
    public int acce_Num;

    public FamilyMateAddition() { }

    public FamilyMateAddition(int level, SkillFeature feature, int share) => (this.level, this.feature, acce_Num) = (level, feature, share);

    protected override void Exchange(SavedFields fields)
    {
        level = fields.Value("level", level, 1);
        feature = (SkillFeature)fields.Value("feature", (int)feature, 1);
        acce_Num = fields.Value("acce_Num", acce_Num);
    }
}
