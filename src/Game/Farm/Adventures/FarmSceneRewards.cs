namespace Shopvane;

/// <summary>What a team may find. With each hero the chances move, and some things are only found by certain heroes.</summary>
public class FarmSceneRewards : Component
{
    public Grid cells;

    /// <summary>There is room for.</summary>
    public int most = 8;

    private RuinBehavior site;

    private IEnumerable<FarmSceneRewardCell> All => cells.Owner.Children.ToList().Skip(1).Select(static cell => cell.Get<FarmSceneRewardCell>()!);

    public void Setup(RuinBehavior ruin)
    {
        site = ruin;
        cells.Fill<FarmSceneRewardCell, string>(
            ruin.GetPotentialRewards().Where(static id => ItemManager.Instance?.GetItem(id) is not null), static (cell, id) => cell.Setup(ItemManager.Instance!.GetItem(id)!));
    }

    /// <param name="atOnce">The bars don't glide there.</param>
    public void ShowFor(List<string> heroes, bool atOnce = false)
    {
        var (loot, table) = (LootTableManager.Instance!, site.LootTableId);
        var shown = 0;
        foreach (var cell in All)
        {
            var chance = Math.Min(loot.GetDropRateRequired(table, cell.Item.id, heroes), 1f);
            var isShown = shown < most && (chance > 0f || !loot.IsEasterEgg(table, cell.Item.id));
            cell.Owner.Active = isShown;
            shown += isShown ? 1 : 0;
            cell.Show(chance, chance >= 1f ? loot.GetAmount(table, cell.Item.id, heroes) : 0, atOnce);
        }
        cells.Reposition();
    }
}
