namespace Shopvane;

/// <summary>One reward of a deck: coins, gems, or a "double" that multiplies the next reward.</summary>
/// <param name="id">The turn that brings it, from 1 on.</param>
/// <param name="num">The amount, or the factor of a "double".</param>
public sealed record MagicCardItem(int id, string key, int num)
{
    public bool IsDouble => key == "double";
}
