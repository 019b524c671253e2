namespace Shopvane;

/// <summary>A row of the praise fund.</summary>
public sealed class WelfareGrowUpDialog : Component
{
    public Label desc_label;
    public GiftPackageItem[] items = [];

    /// <summary>Shown if the reward can be collected, if the fund wasn't bought, and if the praise level isn't reached.</summary>
    public SceneObject btn_Get_obj, btn_Get_obj_NeedUnlock, btn_needLevel;

    /// <summary>How much of the praise for the level the player has, as long as it isn't reached.</summary>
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
        way.GetInChildren<Label>(includeInactive: true)!.Text = $"{praise:N0}/{needed:N0}";
    }

    [Callable]
    public void OnCollect()
    {
        if (!_growUpReward.CanCollect)
        {
            // Whoever has the fund only lacks the praise.
            MarketTools.ShowMarketToaster(WelfareGiftManager.GiftBuyed(WelfareGiftType.Chengzhang) ? desc_label.Text : GameText.Of("VToaster_Grow"), 1.5f);
            return;
        }
        _growUpReward.Collect(btn_Get_obj.Position);
        _parent.Show();
    }
}
