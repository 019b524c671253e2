namespace Shopvane;

/// <summary>Something that has to be built, with materials first and then with time.</summary>
public interface IProtoMultiStageBuilding
{
    int constructionAccelerationCashCost { get; set; }

    string? constructionLoot { get; set; }

    int constructionSteps { get; set; }

    int constructionTimeSeconds { get; set; }

    int levelUnlock { get; set; }

    KeyValuePair<string, int>[]? upgradeCosts { get; }
}
