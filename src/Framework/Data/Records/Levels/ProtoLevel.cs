namespace Shopvane;

/// <summary>A level of the player. The data lists them in ascending order.</summary>
[ProtoDerivedFromData(111)]
public class ProtoLevel : ProtoData
{
    [ProtoMember(2)] public int level { get; set; }

    /// <summary>Total experience needed for the level.</summary>
    [ProtoMember(3)] public int xpRequirement { get; set; }

    /// <summary>Planned minutes of play.</summary>
    [ProtoMember(4)] public int desiredMins { get; set; }

    /// <summary>How many coins one gem is worth at this level.</summary>
    [ProtoMember(5)] public int coinsPerCrown { get; set; }

    /// <summary>The build store shows things up to this unlock level.</summary>
    [ProtoMember(6)] public int marketItemLevelReveal { get; set; }

    [ProtoMember(7)] public int crateSize { get; set; }

    /// <summary>Percent added to boosts paid in coins.</summary>
    [ProtoMember(8)] public int boostCoinPriceMultiplier { get; set; }
}
