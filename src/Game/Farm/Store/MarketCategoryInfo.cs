namespace Shopvane;

/// <summary>One tab of the build store.</summary>
public class MarketCategoryInfo : Component
{
    public string categoryId = "";
    public MarketCategory marketCategory;

    /// <summary>The player's level from which on the tab is there.</summary>
    public int levelUnlock;

    public Checkbox tab;

    [Runtime] public Market parentMarket { get; set; }

    public bool IsItemInCategory(IProtoMarketItem item) => item.marketCategory == (int)marketCategory;

    public string LocalizedName() => VLoc.T("Dialogs", "MarketTab_" + categoryId) ?? "";

    [Callable]
    public void OnChanged(bool isOn)
    {
        // Tabs also tell their state when they start, and when the store itself has opened them.
        if (isOn && parentMarket != null && Market._selectedCategoryId != categoryId)
            parentMarket.SetCategoryByCategoryId(categoryId);
    }
}
