namespace Shopvane;

/// <summary>On a dialog that the book has news about: the news counts as seen once the dialog opens.</summary>
public class MarketingFound : Component
{
    /// <summary>The id of the news, a <see cref="ProtoMarketingPopup"/>.</summary>
    public string news = "";

    public override void Start()
    {
        if (WQMarketingPopupManager.GetMarketingSeen(news) == 0)
            WQMarketingPopupManager.SetMarketingSeen(news);
    }
}
