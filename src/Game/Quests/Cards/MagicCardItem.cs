namespace Shopvane;

/// <summary>One reward of a deck: coins, gems, or a "double" that multiplies the next of them.</summary>
/// <param name="id">The turn that brings it, from 1 on.</param>
/// <param name="num">How many, or how many times.</param>
public sealed record MagicCardItem(int id, string key, int num)
{
    public bool IsDouble => key == "double";
}
