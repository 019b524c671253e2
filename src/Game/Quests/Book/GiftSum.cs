namespace Shopvane;

/// <summary>Adds up what one press brings: each kind pops up with its whole amount.</summary>
public class GiftSum : Component
{
    private const float PopSeconds = 0.3f, Apart = 0.12f;

    /// <summary>The list. Its first child is the template of all rewards.</summary>
    public Grid gifts;

    public int mostKinds = 6;

    private List<(string Item, int Amount)> shown = [];

    /// <summary>Shows these rewards, and hides itself when there are none.</summary>
    public void Show(IEnumerable<(string Item, int Amount)> rewards)
    {
        var all = rewards.GroupBy(static reward => Prize.IconOf(reward.Item))
            // A piece of the golden vane comes first, as the rarest prize, then money.
            .OrderByDescending(static same => same.Any(static reward => QuestButton.IsPieceOfVane(reward.Item)))
            .ThenByDescending(static same => same.Any(static reward => IsMoney(reward.Item)))
            .ThenByDescending(static same => same.Sum(static reward => reward.Amount))
            .Select(static same => (same.Key, same.Sum(static reward => reward.Amount))).Take(mostKinds).ToList();
        Owner.Active = all.Count > 0;
        if (all.SequenceEqual(shown))
            return;
        shown = all;
        var place = 0;
        gifts.Fill<maintaskRewardItem, (string Item, int Amount)>(all, (cell, gift) =>
        {
            cell.SetUp(new MainTaskReward(gift.Item, gift.Amount));
            cell.Owner.LocalScale = new Vector3(0.01f, 0.01f, 1f);
            Tween.Scale(cell.Owner, Vector3.One, PopSeconds).With(Ease.OutBack).After(Apart * ++place).InRealTime();
        });

        static bool IsMoney(string item) => item == InventoryHelper.SoftCurrency || item == InventoryHelper.HardCurrency;
    }
}
