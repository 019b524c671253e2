namespace Shopvane;

/// <summary>How far a market skill has been learnt.</summary>
public class SkillData : SavedRecord
{
    public int id;
    public int level;

    protected override void Exchange(SavedFields fields)
    {
        id = fields.Value("id", id, -1);
        level = fields.Value("level", level);
    }
}
