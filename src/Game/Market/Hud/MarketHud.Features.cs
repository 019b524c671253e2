namespace Shopvane;

/// <summary>Opens the market's other screens for buttons and callers outside the HUD's own lists.</summary>
public partial class MarketHud
{
    [Callable]
    public void OnFactory() => Lead("Factory");

    [Callable]
    public void OnDecorate() => Lead("Decorate");

    [Callable]
    public void OnLuckDraw() => Lead("Draw");

    [Callable]
    public void OnSkills() => Lead("Skills");

    [Callable]
    public void OnStars() => Lead("Stars");

    [Callable]
    public static void OnLetters() => HudEntry.Find("Mail", HudPlace.Market).Open();

    [Callable]
    public void OnShopCoinButtonClick() => OpenStorePanel("coin");

    [Callable]
    public void OnShopKeyButtonClick() => OpenStorePanel("key");

    [Callable]
    public static void OpendFriendDialog() => HudEntry.Find("Friends", HudPlace.Market).Open();

    /// <summary>Opens what an entry of the HUD opens, or tells when the entry will be available.</summary>
    public void Lead(string entry)
    {
        clickCDTime = 0f;
        HudEntry.Find(entry, HudPlace.Market).Choose();
    }

    /// <summary>Opens the window with the upgrades of the street's shops or houses.</summary>
    /// <param name="building">The list scrolls to this building.</param>
    public static void OpenJzPanel(MarketJzCategory category, MarketBuilding? building = null) =>
        HudEntry.Find("Street", HudPlace.Market).Open()?.Get<MarketJzUpGradePanel>()?.SetUp(category, building);

    /// <summary>Opens the shop where the player can get more coins or gems.</summary>
    public static void OfferMore(string item) => StorePanel.Open(item);

    private void OpenStorePanel(string item)
    {
        if (Press())
            OfferMore(item);
    }
}
