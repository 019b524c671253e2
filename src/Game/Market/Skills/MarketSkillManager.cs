namespace Shopvane;

/// <summary>The shopkeeper's skills and what they do now.</summary>
public class MarketSkillManager : Component
{
    public TextAsset? Asset_MarketSkill;
    public TextAsset? Asset_MarketSkillAddition;

    public readonly List<MarketSkill> marketSkills = [];
    public readonly List<MarketSkillAddition> marketSkillAdditions = [];

    public static MarketSkillManager? Instance { get; private set; }

    /// <summary>The levels of all skills, for the player's summary: "2_0_1_3".</summary>
    public string GetSkillData => string.Join('_', marketSkills.Select(s => s.level));

    public override void Awake()
    {
        Instance = this;
        if (Asset_MarketSkill != null)
            marketSkills.AddRange(new XmlTable(Asset_MarketSkill).Rows<MarketSkill>("MarketSkills>0>MarketSkill"));
        if (Asset_MarketSkillAddition != null)
            marketSkillAdditions.AddRange(new XmlTable(Asset_MarketSkillAddition).Rows<MarketSkillAddition>("MarketSkillAdditions>0>MarketSkillAddition"));
    }

    /// <summary>The same as <see cref="GetRate"/>, and 0 while there is no manager.</summary>
    public static int RateOf(SkillEffectType effectType) => Instance == null ? 0 : Instance.GetRate(effectType);

    /// <summary>How many seconds it takes until ordered goods arrive, including the skill for that.</summary>
    public static int StockSeconds(MarketGoodConf goods) => (int)MathF.Round(goods.timeConsuming * (RateOf(SkillEffectType.JinhuoShijian) / -100f + 1f));

    public MarketSkill? GetMarketSkill(int id)
    {
        foreach (var skill in marketSkills)
            if (skill.id == id)
                return skill;
        return null;
    }

    public MarketSkillAddition? GetMarketSkillAddition(SkillEffectType type, int level)
    {
        foreach (var addition in marketSkillAdditions)
            if (addition.type == (int)type && addition.level == level)
                return addition;
        return null;
    }

    public List<MarketSkillAddition> GetMarketSkillAdditionList(int id, int level) => marketSkillAdditions.FindAll(a => a.id == id && a.level == level);

    /// <summary>How strong an effect is at the moment: in percent, or as the number that it adds.</summary>
    public int GetRate(SkillEffectType effectType) => Current(effectType)?.rate ?? 0;

    public string GetDesc(SkillEffectType effectType) => Current(effectType)?.value ?? "";

    public bool JudgeSkillIsLevelUp(SkillEffectType effectType) => GetMarketSkill((int)effectType) is { level: > 0 };

    private MarketSkillAddition? Current(SkillEffectType effect) =>
        GetMarketSkill((int)effect) is { } skill ? GetMarketSkillAddition(effect, skill.level) : null;
}
