namespace Shopvane;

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

    /// <summary>How many pieces of this decoration the player has ever put up.</summary>
    public int DecorateAccount
    {
        get => InventoryHelper.GetFlag("DecorateAccount" + id);
        set => InventoryHelper.SetFlag("DecorateAccount" + id, value);
    }
}
