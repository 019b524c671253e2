namespace Shopvane;

/// <summary>A row of the praise fund.</summary>
public sealed class WelfareGrowUpDialog : Component
{
    public Label desc_label;
    public GiftPackageItem[] items = [];

    /// <summary>For who has the level and the fund, who lacks the fund, and who lacks the level.</summary>
    public SceneObject btn_Get_obj, btn_Get_obj_NeedUnlock, btn_needLevel;

    /// <summary>For the last of them: the praise that he has, of what the level needs.</summary>
    public Slider way;

    private GrowUpReward _growUpReward;
    private GrowUpPage _parent;

    public void SetUp(GrowUpReward reward, GrowUpPage page)
    {
        (_growUpReward, _parent) = (reward, page);
        desc_label.Text = GameText.Of("ui_PraiseNeeded", reward.level);
        GiftPackageItem.ShowAll(items, reward.items);
        btn_Get_obj.Active = reward.CanCollect;
        btn_Get_obj_NeedUnlock.Active = reward.IsReached && !reward.CanCollect;
        btn_needLevel.Active = !reward.IsReached;
        var (praise, needed) = (SuperMarketMgr.Instance.mPrise, MarketConfManager.instance!.GetPriseDataByPriseLevel(reward.level));
        way.Value = (float)praise / needed;
        way.GetInChildren<Label>(true)!.Text = $"{praise:N0}/{needed:N0}";
    }

    [Callable]
    public void OnCollect()
    {
        if (!_growUpReward.CanCollect)
        {
            MarketTools.Notice("VToaster_Grow");
            return;
        }
        _growUpReward.Collect(btn_Get_obj.Position);
        _parent.Show();
    }
}
