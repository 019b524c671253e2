namespace Shopvane;

/// <summary>A skill of the shopkeeper. Its id is also its <see cref="SkillEffectType"/>.</summary>
public class MarketSkill
{
    public int id;
    public string? name;
    public string? icon;
    public string? desc;
    public string? costIcon;
    public int costValue;
    public int maxLevel;

    public int level
    {
        get => Record.level;
        set
        {
            Record.level = value;
            var mission = MarketMissionId.FirstSkill + id;
            if (mission <= MarketMissionId.LastSkill)
                MarketMissionManager.Instance?.OnMissionSkillLevelUp((int)mission, value);
        }
    }

    /// <summary>What the next level costs.</summary>
    public Currency.Item Price => MarketSkillManager.Instance!.GetMarketSkillAdditionList(id, level)[0].costItem[0];

    // Levels were once kept in the preferences only; they move over when first asked for.
    private SkillData Record
    {
        get
        {
            var skills = SuperMarketMgr.Instance.skillDatas;
            foreach (var known in skills)
                if (known.id == id)
                    return known;
            var record = new SkillData { id = id, level = Prefs.GetInt("MarketSkillLevel" + id) };
            skills.Add(record);
            return record;
        }
    }
}
