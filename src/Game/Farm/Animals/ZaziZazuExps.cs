namespace Shopvane;

/// <summary>How much experience a small animal needs to reach an age.</summary>
public sealed class ZaziZazuExps
{
    public int level, exp;
}
