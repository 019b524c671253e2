namespace Shopvane;

public partial class StoreHouseManager
{
    public static void ShowStoreHousePanel(MarketGoodConf? goods) => Log.Info($"The storehouse opens at {goods}");

    public static void ShowStockConfirmDialog(MarketGoodConf goods, Action confirm, int number) => confirm();

    public static void ShowStoreHouseExpandPanel() => Log.Info("The storehouse is full");
}
