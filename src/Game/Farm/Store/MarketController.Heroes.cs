namespace Shopvane;

/// <summary>Farm hands look for no place: they know where the house is.</summary>
public partial class MarketController
{
    /// <summary>At most one at a time, as with things.</summary>
    public void BuyHero(ProtoHero hero, string category)
    {
        var costs = (hero.purchaseCosts ?? []).ToDictionary();
        if (hero.isGranted || InventoryHelper.Currency?.DeductInventory(costs, "MarketBuyHero:" + hero.id) == true)
            PlaceHero(hero, category);
        else
            PromptBuyAll(hero, category, () => PlaceHero(hero, category));
    }

    private static void PlaceHero(ProtoHero hero, string category)
    {
        if (!hero.isGranted)
            WQGameNotifications.RaiseMarketBuyComplete(hero.id, hero, category, false);
        var introduction = "FTUE_Intro_" + hero.id;
        InventoryHelper.SetFlag(introduction + "_Purchased", 1);
        if (WQQuestManager.Instance?.GetQuest(introduction) is { } quest)
            WQQuestManager.Instance.StartQuest(quest);
        else
            HeroManager.Instance?.SpawnAndIntroduceLocalHero(hero.id);
        WQGameManager.Instance?.SaveUserBlob(true);
    }
}
