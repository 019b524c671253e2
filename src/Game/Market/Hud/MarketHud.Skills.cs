namespace Shopvane;

/// <summary>Tips that show what the shopkeeper's skills are good for, where they help.</summary>
public partial class MarketHud
{
    /// <summary>How often the tip of a skill is shown at each of its levels; after that, the player knows it.</summary>
    private const int MostTips = 3;

    private static readonly PerRun<Dictionary<(SkillEffectType Skill, int Level), int>> tipsShown = new(static () => []);

    private static UIShowSkillInfo? shownTip;

    /// <summary>Where the tip about the rush hour skill appears.</summary>
    public SceneObject? shuangshiyiUIaddTimePos;

    /// <summary>Shows what a skill does for the player here. Nothing happens for a skill that was never learned.</summary>
    /// <param name="InfoPos">The tip's place, relative to its parent.</param>
    /// <param name="goods">The goods on order, for the skill that makes them come sooner.</param>
    public static void ShowSkillInfoTips(SceneObject parent, SkillEffectType skilltype, Vector3 InfoPos, MarketGoodConf? goods = null)
    {
        var skills = MarketSkillManager.Instance;
        if (skills == null || !skills.JudgeSkillIsLevelUp(skilltype) || skills.GetMarketSkill((int)skilltype) is not { } skill)
            return;
        var level = (skilltype, skill.level);
        var shown = tipsShown.Value.GetValueOrDefault(level);
        if (shownTip != null || shown >= MostTips || AddPart("supermarket/skill-tip", parent)?.Get<UIShowSkillInfo>() is not { } tip)
            return;
        tipsShown.Value[level] = shown + 1;
        shownTip = tip;
        tip.Owner.LocalPosition = InfoPos;
        tip.SkillIcon.SetSprite(skill.icon, keepOldScale: true);
        tip.SkillInfo.Text = HelpOf(skills, skilltype, goods);
        tip.skillname.Text = GameText.Of($"SkillAdditionDesc_{(int)skilltype}");
    }

    private static string HelpOf(MarketSkillManager skills, SkillEffectType type, MarketGoodConf? goods)
    {
        var rate = skills.GetRate(type);
        var second = GameText.Of("Second");
        return type switch
        {
            SkillEffectType.JinhuoShijian when goods is null => $"-{rate}%",
            SkillEffectType.JinhuoShijian => "-" + MarketTools.ShortTime(goods.timeConsuming - MarketSkillManager.StockSeconds(goods)),
            SkillEffectType.JiezhangShijian => $"-{MarketConst.m_CashierTime - MarketConst.CashierTime:F1}{second}",
            SkillEffectType.Shuangshiyishijian => skills.GetDesc(type),
            _ => $"+{rate}",
        };
    }
}
