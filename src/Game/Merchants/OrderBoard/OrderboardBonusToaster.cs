namespace Shopvane;

/// <summary>Tells in a notice what a level of the order board's bonus brings.</summary>
public class OrderboardBonusToaster : Component
{
    /// <summary>Holds the pictures of the rewards in a centred row.</summary>
    public Grid? RewardsGrid;

    public Sprite? CardPrefab;
    public WQLocLabel? Title;

    public void Setup(ProtoOrderboardBonus? bonus)
    {
        if (bonus is null)
            return;
        if (RewardsGrid.Alive() is { } grid && CardPrefab.Alive() is { } template)
        {
            foreach (var id in OrderboardBonusManager.GetRewardsForOrderboardBonus(bonus).Select(static reward => reward.rewardId).Distinct())
                UIHelper.AddChild(grid.Owner, template.Owner).Get<Sprite>().SetSpriteToFit(ItemManager.Instance?.GetItem(id)?.icon);
            grid.Reposition();
        }
        Title.Alive()?.Localize("level", bonus.level);
    }
}
