namespace Shopvane;

/// <summary>Drops that depend on the heroes taking part.</summary>
public partial class LootTable
{
    /// <summary>The drop of an item for one hero: a drop for this hero, or else the last one for any hero.</summary>
    public ProtoHeroLootInfo? FindHeroDrop(string item, string heroId)
    {
        ProtoHeroLootInfo? forAnybody = null;
        foreach (var drop in ProtoTable.heroDrops)
        {
            if (drop.item != item || !FilterDrop(drop))
                continue;
            if (string.IsNullOrEmpty(drop.hero))
                forAnybody = drop;
            else if (heroId.StartsWith(drop.hero, StringComparison.Ordinal))
                return drop;
        }
        return forAnybody;
    }

    /// <summary>The heroes' chances added up, at most 1.</summary>
    public float ComputeHeroDropRate(string item, IEnumerable<string>? heroes, bool checkFirstTimeGuarantee)
    {
        var rate = 0f;
        foreach (var hero in heroes ?? [])
            if (FindHeroDrop(item, hero) is { } drop)
                rate += checkFirstTimeGuarantee && IsGuaranteed(drop) ? 1f : drop.GetDropRate();
        return MathF.Min(rate, 1f);
    }

    /// <summary>The amount that all heroes bring. Some drops are added up, of others the largest counts, in the order of the heroes.</summary>
    public int ComputeHeroAmount(string item, IEnumerable<string>? heroes)
    {
        var amount = 0;
        foreach (var hero in heroes ?? [])
            if (FindHeroDrop(item, hero) is { } drop)
                amount = drop.addAmount ? amount + drop.GetAmount() : Math.Max(amount, drop.GetAmount());
        return amount;
    }

    private IEnumerable<string> HeroItems() => ProtoTable.heroDrops.Select(drop => drop.item!).Distinct();

    private bool IsGuaranteed(ProtoHeroLootInfo drop) =>
        drop.firstTimeGuarantee && InventoryHelper.GetFlag(GuaranteeFlag(drop.item!)) == 0;

    private string GuaranteeFlag(string item) => $"{ProtoTable.id}_{item}_firstTimeDropGuarantee";
}
