namespace Shopvane;

/// <summary>A crate of the order board's bonus.</summary>
public class OrderboardBonusReward : WQButtonAction
{
    public Sprite? Icon;
    public SceneObject? Crate;

    /// <summary>The closed and the open crate.</summary>
    public SceneObject? box, boxopen;

    public WQTooltip? ToolTipPrefab;

    private ProtoOrderboardBonusReward? _reward;
    private bool _isPreview;

    /// <summary>Whether the prize lies open, so that the next tap takes it.</summary>
    public bool ReadyToCollect { get; private set; }

    public OrderboardBonusRewardsDialog dialog => GetInParents<OrderboardBonusRewardsDialog>()!;

    /// <param name="data">The reward that the crate shows.</param>
    /// <param name="showCrate">Whether to show the crate around it.</param>
    /// <param name="isPreview">Whether a tap only tells what the reward is.</param>
    public void Setup(ProtoOrderboardBonusReward? data, bool showCrate, bool isPreview)
    {
        if (data is null)
            return;
        (_reward, _isPreview) = (data, isPreview);
        Crate.Show(showCrate);
        Icon.Alive()?.Owner.Show(true);
        Icon.SetSpriteToFit(ItemManager.Instance?.GetItem(data.rewardId)?.icon);
    }

    public override void PerformAction()
    {
        base.PerformAction();
        if (ReadyToCollect)
            Collect();
        else if (!_isPreview)
            dialog.Open(this);
        else if (ItemManager.Instance?.GetItem(_reward?.rewardId) is { } item)
            WQTooltip.AddTooltip(Owner, ToolTipPrefab, Currency.Words(item.id, DailyCoins.PayWell(item.id, _reward!.rewardAmount)));
    }

    public void Open()
    {
        box.Show(false);
        boxopen.Show(true);
        CanBeTapped(false);
    }

    /// <summary>Opens the crate on the spot, without a window.</summary>
    [Callable]
    public void ShowReward()
    {
        ReadyToCollect = true;
        Setup(OrderboardBonusManager.GetRewardFromChance(dialog.Bonus), showCrate: false, isPreview: false);
        dialog.ShowRewards(this);
    }

    public void CanBeTapped(bool can)
    {
        if (Get<BoxCollider>() is { } touch)
            touch.Enabled = can;
    }

    private void Collect()
    {
        ReadyToCollect = false;
        CanBeTapped(false);
        if (_reward is { rewardId: { } item } reward)
            Prizes.Give(item, DailyCoins.PayWell(item, reward.rewardAmount), "OrderBonus", Icon.Alive()?.Owner.Position ?? Owner.Position);
        Icon.Alive()?.Owner.Show(false);
        dialog.OnCollected();
    }
}
