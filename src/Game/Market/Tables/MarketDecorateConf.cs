namespace Shopvane;

/// <summary>A decoration.</summary>
public class MarketDecorateConf
{
    public int id;
    [Column("name")] public string? nameCN;
    public int kind;
    public string? icon;
    public Currency.Item cost;
    public string? localPosition;
    public string? localScale;
    public float scale;

    public string name => GameText.Of($"VDecorateName_{id}");

    /// <summary>How many of it the player has ever put up.</summary>
    public int DecorateAccount
    {
        get => InventoryHelper.GetFlag("DecorateAccount" + id);
        set => InventoryHelper.SetFlag("DecorateAccount" + id, value);
    }
}
