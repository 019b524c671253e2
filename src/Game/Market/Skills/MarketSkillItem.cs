/*
 * Shows one skill and sells its next level. SetUp must run first, because the other methods read
 * the skill it stores. A tap goes through OnLevelUp to LargeSum.Ask, whose callback Pay charges
 * the price, has Learn raise the level and redraws the row. During a lesson on rails, the tap
 * raises the level without a charge.
 */
namespace Shopvane;

/// <summary>The row of a skill: what it does now, what the next level does, and its price.</summary>
public class MarketSkillItem : Component
{
    private const float ToastSeconds = 1.5f;

    public Sprite iconSprite, costSprite;
    public Label nameLable, levelLabel, costLabel;

    /// <summary>One pair of labels for each effect of the skill.</summary>
    public Label[] arrEffectDescLabel = [], arrEffectValueLabel = [];

    /// <summary>What the first effect will be at the next level.</summary>
    public Label nextValueLabel;

    public SceneObject BtnLevelUp, Shengji, Yimanji;

    private MarketSkill m_MarketSkill;

    public void SetUp(MarketSkill item)
    {
        m_MarketSkill = item;
        BtnLevelUp.Name = "Btn_Levelup_" + item.id;
        UpdateMsg();
    }

    [Callable]
    public void OnLevelUp()
    {
        var level = m_MarketSkill.level;
        // Only the first cost is charged. A second one is just a threshold: if it asks for 40,
        // owning 39 ends in a notice, and owning 40 leaves all 40 in place.
        var costs = Additions(level)[0].costItem;
        if (Lessons.IsOnRails() && level < m_MarketSkill.maxLevel)
        {
            m_MarketSkill.level++;
            ShowLearned();
        }
        else if (costs is [_, var praise, ..] && InventoryHelper.CountOf(praise.key) < praise.amount)
            MarketTools.Notice("PraiseLevelInsufficient", ToastSeconds);
        else if (level == m_MarketSkill.maxLevel)
            MarketTools.Notice("HSkillGotMaxum", ToastSeconds);
        else
            LargeSum.Ask(costs[0].key, costs[0].amount, () => Pay(level, costs[0]));
    }

    /// <summary>
    /// The level is the one at the time of the tap. If it has gone from 2 to 3 since, the price
    /// agreed for 2 no longer applies, and nothing is paid.
    /// </summary>
    private void Pay(int level, Currency.Item price)
    {
        if (m_MarketSkill.level != level || !InventoryHelper.Pay(price.key, price.amount, "MarketSkillLevelUp"))
            return;
        Learn();
        // The row may be destroyed before the callback runs. The paid level still counts, and only
        // the redraw is skipped.
        if (this != null)
            ShowLearned();
    }

    private void ShowLearned()
    {
        UpdateMsg();
        WQSoundManager.Instance?.PlaySoundEvent("starNpcUpgrade");
        MarketTools.TweenIn(levelLabel.Owner, levelLabel.Owner.LocalScale, 0.3f);
    }

    private void Learn()
    {
        // Raised first, so that the lookup below finds the new level's effect. Its rate replaces
        // the stored count: going from 5 to 8 stores 8, not 13.
        m_MarketSkill.level++;
        var now = Additions(m_MarketSkill.level)[0];
        if (now.type == (int)SkillEffectType.JinhuoShuliang)
            SuperMarketMgr.Instance.SkillAddStockCount = now.rate;
        // Listeners such as ShelfSign recalculate at once, so the level and the count must already
        // be set.
        WQEngineNotifications.RaiseDeed(DeedKind.SkillUpgraded);
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
    }

    private void UpdateMsg()
    {
        var level = m_MarketSkill.level;
        var isLearned = level == m_MarketSkill.maxLevel;
        var additions = Additions(level);
        iconSprite.SetSprite(m_MarketSkill.icon, keepOldScale: true);
        nameLable.Text = GameText.Of("MarketSkillName_" + m_MarketSkill.id);
        levelLabel.Text = GameText.Of("VLevel", level);
        for (var i = 0; i < additions.Count; i++)
        {
            arrEffectDescLabel[i].Text = GameText.Of("SkillAdditionDesc_" + additions[i].id);
            // At level 0 the value is a text key; from level 1 on it is shown as it stands.
            arrEffectValueLabel[i].Text = level > 0 ? additions[i].value : GameText.Of(additions[i].value);
        }
        // A level without rows gives an empty list, where [0] would throw, so nothing is looked up
        // beyond the highest level.
        nextValueLabel.Text = isLearned ? "" : Additions(level + 1)[0].value;
        // Price reads the current level's row even at the highest level, so that row needs a cost
        // too.
        PriceTag.Show(costSprite, costLabel, m_MarketSkill.Price.key, m_MarketSkill.Price.amount);
        Yimanji.Active = isLearned;
        BtnLevelUp.Active = Shengji.Active = !isLearned;
    }

    private List<MarketSkillAddition> Additions(int level) => MarketSkillManager.Instance!.GetMarketSkillAdditionList(m_MarketSkill.id, level);
}
