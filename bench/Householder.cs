using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>What a diligent player does besides keeping the shop: fetches rewards, and opens shops and houses on the street.</summary>
internal sealed class Householder(GameDriver game, Shopkeeper shopkeeper)
{
    /// <summary>Coins that stay in the purse to fill the shelves.</summary>
    private const int Reserve = 400;

    public void LookAround()
    {
        shopkeeper.CloseDialogs();
        var view = SuperMarket.Instance!.Bg!.target;
        var place = view.LocalPosition;
        shopkeeper.CollectRewards();
        foreach (var building in SceneObject.FindAll<MarketBuilding>())
            if (building.bubble.Active)
                building.OnCollect();
        if (HudEntry.Find("Street", HudPlace.Market).IsOpen)
        {
            Build(MarketJzCategory.Shop);
            Build(MarketJzCategory.House);
        }
        shopkeeper.CloseDialogs();
        // New buildings have moved the view away from the shelves.
        game.Run(1f);
        view.LocalPosition = place;
    }

    /// <summary>Buys the cheapest upgrade if the purse allows it.</summary>
    private void Build(MarketJzCategory category)
    {
        MarketHud.OpenJzPanel(category);
        game.Run(0.5f);
        var card = SceneObject.FindAll<MarketJzUpGradeItem>().Where(static card => card.btnUpGrade.ActiveInHierarchy).MinBy(static card => card.Price.amount);
        var kept = Reserve + Math.Max(shopkeeper.Savings(), Shopkeeper.PriceOfBiggerMarket);
        if (card != null && InventoryHelper.CountOf(card.Price.key) >= card.Price.amount + kept)
            shopkeeper.Pay(card.OnUpGrade);
        game.Run(2f);
        shopkeeper.CloseDialogs();
    }
}
