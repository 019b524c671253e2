namespace Shopvane;

/// <summary>A decoration.</summary>
public class MarketDecorateConf
{
    public int id;
    public string? nameCN;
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

    public static MarketDecorateConf Load(XMLNode node) => new()
    {
        id = node.Int("id"),
        nameCN = node.Text("name"),
        kind = node.Int("kind"),
        icon = node.Text("icon"),
        cost = node.Read("cost", Currency.Item.LoadFirst),
        localPosition = node.Text("localPosition"),
        localScale = node.Text("localScale"),
        scale = node.Float("scale"),
    };
}
