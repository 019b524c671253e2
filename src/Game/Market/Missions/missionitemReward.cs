namespace Shopvane;

/// <summary>What a mission gives at one of its goals.</summary>
public record missionitemReward(string name, int num);
