using QX.Vdk.VLocalization;

namespace Shopvane;

/// <summary>What dialogs tell about a table's rewards. Asking for an unknown table is an error.</summary>
public partial class LootTableManager
{
    private static readonly Color SomeChanceColor = new(1f, 0.9215686f, 0.0156863f);

    public int GetAmount(string lootTableName, string itemName, IEnumerable<string>? heroes)
    {
        var table = Get(lootTableName);
        return table.FindDrop(itemName, filter: true) switch
        {
            null => 0,
            ProtoHeroLootInfo => table.ComputeHeroAmount(itemName, heroes),
            var drop => drop.GetAmount(),
        };
    }

    public float GetDropRateRequired(string lootTableName, string itemName, IEnumerable<string>? heroes)
    {
        var table = Get(lootTableName);
        return table.FindDrop(itemName, filter: true) switch
        {
            null => 0f,
            ProtoHeroLootInfo => table.ComputeHeroDropRate(itemName, heroes, checkFirstTimeGuarantee: false),
            ProtoRandomLootInfo drop => drop.GetDropRate(),
            _ => 1f,
        };
    }

    /// <summary>The possible rewards and their amounts; 0 where the amount depends on the heroes.</summary>
    public Dictionary<string, int> GetPotentialRewards(string lootTableName)
    {
        var table = Get(lootTableName);
        var rewards = new Dictionary<string, int>();
        foreach (var drop in table.ProtoTable.fixedDrops.Concat(table.ProtoTable.randomDrops).Concat(table.ProtoTable.heroDrops))
        {
            if (rewards.ContainsKey(drop.item!) || !drop.showInUI || !table.FilterDrop(drop))
                continue;
            var amount = drop is ProtoHeroLootInfo ? 0 : drop.GetAmount();
            if (amount > 0 || drop is ProtoHeroLootInfo)
                rewards.Add(drop.item!, amount);
        }
        return rewards;
    }

    /// <summary>Whether a reward is a secret that only certain heroes find.</summary>
    public bool IsEasterEgg(string lootTableName, string itemName)
    {
        var table = Get(lootTableName);
        return table.FindDrop(itemName, filter: true) is ProtoHeroLootInfo
            && !table.ProtoTable.heroDrops.Any(drop => drop.item == itemName && string.IsNullOrEmpty(drop.hero) && drop.GetDropRate() > 0f);
    }

    public static string? GetRarity(string itemId, float dropRate, out Color c)
    {
        (c, var key) = dropRate switch
        {
            > 0.66f => (new Color(0f, 1f, 0f), "Common"),
            > 0.33f => (SomeChanceColor, "SomeChance"),
            _ => (new Color(1f, 0f, 0f), "Rare"),
        };
        return itemId is "xp" or "mastery" ? null : VLoc.T("App", key);
    }

    private LootTable Get(string name) =>
        runtimeTables.TryGetValue(name, out var table) ? table : throw new KeyNotFoundException("Loot table not found: " + name);
}
