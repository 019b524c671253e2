namespace Shopvane;

/// <summary>A drop's numbers: its expressions come before its plain values.</summary>
public static class ProtoLootInfoExtensions
{
    public static int GetAmount(this ProtoFixedLootInfo drop) => drop.amountExpression.EvaluateOrDefault(drop.amount);

    public static float GetDropRate(this ProtoRandomLootInfo drop) => drop.dropRateExpression.EvaluateOrDefault(drop.dropRate);

    public static float GetDropRate(this ProtoHeroLootInfo drop) => drop.dropRateExpression.EvaluateOrDefault(drop.dropRate);
}
