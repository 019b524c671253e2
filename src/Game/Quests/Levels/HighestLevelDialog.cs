namespace Shopvane;

/// <summary>After the celebration of the last level: what the player has built and done on the way.</summary>
public class HighestLevelDialog : Component
{
    public Label fields, animals, shelves, orders, trips, coins;

    public override void Start()
    {
        var grown = SceneObject.FindAll<MillStage>();
        Write(fields, grown.Count(static one => MillStage.IsPlant(one.Owner.Name)));
        Write(animals, grown.Count(static one => !MillStage.IsPlant(one.Owner.Name)));
        Write(shelves, SuperMarket.Instance.Alive()?.shelfList.Count ?? 0);
        Write(orders, InventoryHelper.GetFlag("salesAtMerchants"));
        Write(trips, InventoryHelper.GetFlag(RuinBehavior.AllAdventures));
        Write(coins, MarketOfflineManager.AllCoin);

        static void Write(Label label, int number) => label.Text = LocaleFormatter.formatNumber(number);
    }
}
