namespace Shopvane;

/// <summary>Whatever is built on a construction site: materials first, then time.</summary>
public interface IProtoMultiStageBuilding
{
    int constructionAccelerationCashCost { get; set; }

    string? constructionLoot { get; set; }

    int constructionSteps { get; set; }

    int constructionTimeSeconds { get; set; }

    int levelUnlock { get; set; }

    KeyValuePair<string, int>[]? upgradeCosts { get; }
}
