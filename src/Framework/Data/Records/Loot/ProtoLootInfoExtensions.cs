namespace Shopvane;

/// <summary>The numbers of a drop, from its expressions or else from its plain values.</summary>
public static class ProtoLootInfoExtensions
{
    public static int GetAmount(this ProtoFixedLootInfo drop) => drop.amountExpression.EvaluateOrDefault(drop.amount);

    public static float GetDropRate(this ProtoRandomLootInfo drop) => drop.dropRateExpression.EvaluateOrDefault(drop.dropRate);

    public static float GetDropRate(this ProtoHeroLootInfo drop) => drop.dropRateExpression.EvaluateOrDefault(drop.dropRate);
}
