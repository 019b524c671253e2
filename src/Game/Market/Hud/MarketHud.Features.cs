namespace Shopvane;

/// <summary>Ways to the market's other screens, for whoever does not come by the HUD.</summary>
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

    /// <summary>For who was led here: opens what an entry of the HUD opens, or says when it will.</summary>
    public void Lead(string entry)
    {
        clickCDTime = 0f;
        HudEntry.Find(entry, HudPlace.Market).Choose();
    }

    /// <summary>What shops or houses can become.</summary>
    /// <param name="building">The list opens at it.</param>
    public static void OpenJzPanel(MarketJzCategory category, MarketBuilding? building = null) =>
        HudEntry.Find("Street", HudPlace.Market).Open()?.Get<MarketJzUpGradePanel>()?.SetUp(category, building);

    /// <summary>Leads to more coins or gems.</summary>
    public static void OfferMore(string item) => StorePanel.Open(item);

    private void OpenStorePanel(string item)
    {
        if (Press())
            OfferMore(item);
    }
}
