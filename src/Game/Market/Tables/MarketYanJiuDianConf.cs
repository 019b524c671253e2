namespace Shopvane;

/// <summary>A kind of research points.</summary>
public class MarketYanJiuDianConf
{
    public string? id;
    public int category;
}
