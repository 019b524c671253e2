namespace Shopvane;

/// <summary>The price of several levels at once.</summary>
public sealed record LevelSuper(string costType, int costValue, string costTypeDesc);
