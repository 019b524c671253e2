namespace Shopvane;

/// <summary>How far a market skill has been learnt.</summary>
public class SkillData
{
    public int id;
    public int level;

    public BlobSaveDictionary Save() => new()
    {
        { "id", id },
        { "level", level },
    };

    public static SkillData Load(OrderedMap saved) => new()
    {
        id = SavedValue.Read(saved, "id", -1),
        level = SavedValue.Read(saved, "level", 0),
    };
}
