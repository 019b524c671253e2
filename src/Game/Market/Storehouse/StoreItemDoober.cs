namespace Shopvane;

/// <summary>Goods that go back from a cleared shelf into the storehouse. The storehouse has them already: this only shows it.</summary>
public class StoreItemDoober : CustomDoober
{
    private string text = "";

    protected override Ease CollectEase => Ease.InCubic;

    public static void FlyBack(MarketGoodConf goods, int count, Vector3 from)
    {
        if (WQUIManager.Instance == null || MarketHud.Instance == null)
            return;
        var doober = WQUIManager.Instance.CreateDoober<StoreItemDoober>("back_" + goods.id, count, from, 0f, inMarketHud: false);
        doober.spriteName = goods.IconForCurrentLanguage();
        doober.text = VLoc.T2("App", "doober_positive", "count", LocaleFormatter.formatNumber(count), "thing", goods.NameForCureentLanguage()) ?? "";
        doober.amount = count;
        doober.flyPos = Vector3.Zero;
        doober.collectionTime = 1f;
    }

    protected override void Grant() { }

    protected override Vector3 getDesPos()
    {
        var button = MarketHud.Instance!.Owner.FindDeep("Storehouse");
        return button == null ? base.getDesPos() : OnOwnScreen(button);
    }

    protected override void addDesc(Vector3 position) => WQFlyOffTextManager.Instance?.SpawnText(text, position, 1.5f, textColor);
}
