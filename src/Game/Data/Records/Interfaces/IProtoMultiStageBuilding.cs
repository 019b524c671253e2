namespace Shopvane;

/// <summary>What is built on a construction site: materials first, then time.</summary>
public interface IProtoMultiStageBuilding
{
    /// <summary>Gems to finish the timed stage at once.</summary>
    int constructionAccelerationCashCost { get; set; }

    /// <summary>Loot table rolled when the building stands.</summary>
    string? constructionLoot { get; set; }

    int constructionSteps { get; set; }

    int constructionTimeSeconds { get; set; }

    /// <summary>Stages can be worked from this level.</summary>
    int levelUnlock { get; set; }

    /// <summary>Materials of the first stage.</summary>
    KeyValuePair<string, int>[]? upgradeCosts { get; }
}
