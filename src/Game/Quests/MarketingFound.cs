namespace Shopvane;

/// <summary>On a dialog of which the book would tell: whoever has opened it needs none.</summary>
public class MarketingFound : Component
{
    /// <summary>The record of the news.</summary>
    public string news = "";

    public override void Start()
    {
        if (WQMarketingPopupManager.GetMarketingSeen(news) == 0)
            WQMarketingPopupManager.SetMarketingSeen(news);
    }
}
