namespace Shopvane;

/// <summary>Hiring farm hands. They need no place on the farm, as they move into their house.</summary>
public partial class MarketController
{
    /// <summary>Seconds that the player reads that somebody is on the way.</summary>
    private const float ArrivalSeconds = 3f;

    /// <summary>How the id of the quest that brings somebody begins. It ends with the id of the farm hand.</summary>
    private const string Introduction = "FTUE_Intro_";

    /// <summary>Hires somebody. If that costs anything, the player is asked first.</summary>
    public static void BuyHero(ProtoHero hero, string category)
    {
        if (hero.isGranted || hero.purchaseCosts is not { Length: > 0 })
            Hire(hero, category);
        else
            PremiumPurchaseConfirm.Open(hero, () => Hire(hero, category));
    }

    /// <summary>Whether somebody was hired and is still in the truck.</summary>
    public static bool IsOnTheWay(string hero) => WQQuestManager.Instance?.GetState(Introduction + hero) == ProtoQuestState.Active;

    private static void Hire(ProtoHero hero, string category)
    {
        if (MarketCard.IsFull(hero))
            return;
        var costs = (hero.purchaseCosts ?? []).ToDictionary();
        if (hero.isGranted || InventoryHelper.Currency?.DeductInventory(costs, "MarketBuyHero:" + hero.id) == true)
            PlaceHero(hero, category);
        else
            new ShortOfCosts(hero, category, () => PlaceHero(hero, category)).Ask();
    }

    private static void PlaceHero(ProtoHero hero, string category)
    {
        if (!hero.isGranted)
            WQGameNotifications.RaiseMarketBuyComplete(hero.id, hero, category, isGranted: false);
        var introduction = Introduction + hero.id;
        InventoryHelper.SetFlag(introduction + "_Purchased", 1);
        if (WQQuestManager.Instance?.GetQuest(introduction) is { } quest)
            WQQuestManager.Instance.StartQuest(quest);
        else
            HeroManager.Instance?.SpawnAndIntroduceLocalHero(hero.id);
        if (HeroManager.Instance?.GetHouse(hero.heroHouse).Alive() is { } house)
            WQRtsCameraController.FocusCameraAt(house.Owner.Position, null);
        ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", "MarketCardHero_Coming", "name", hero.GetItemTitle()) ?? "", ArrivalSeconds);
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
    }
}
