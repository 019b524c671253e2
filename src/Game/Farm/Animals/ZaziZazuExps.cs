namespace Shopvane;

/// <summary>The experience with which a small animal reaches an age.</summary>
public sealed class ZaziZazuExps
{
    public int level, exp;
}
