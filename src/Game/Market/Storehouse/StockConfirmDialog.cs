namespace Shopvane;

/// <summary>
/// Can ask whether to order goods, and tells what the order brings, what it costs, and how long it takes. Nothing opens it at present: a press on the
/// price orders at once.
/// </summary>
public class StockConfirmDialog : Component
{
    public Label DescTexttitle;
    public Label DescTextdis;
    public Sprite ItemSp;
    public Label CostCount;
    public Label time;

    /// <summary>The time without the skill for it; shown when the skill makes it shorter.</summary>
    public Label? initTime0;

    private int coin;
    private Action? conformCallback;

    public static StockConfirmDialog? instance { get; private set; }

    public override void Awake() => instance = this;

    public void SetUp(MarketGoodConf goods, int number, Action confirm)
    {
        conformCallback = confirm;
        coin = number * goods.restockPrice;
        DescTexttitle.Text = GameText.Of("StockConfirmDesc");
        DescTextdis.Text = GameText.Of("StockConfirmDesc1", number, goods.NameForCureentLanguage());
        ItemSp.SetSpriteToFit(goods.IconForCurrentLanguage());
        PriceTag.Show(null, CostCount, InventoryHelper.SoftCurrency, coin);
        var seconds = MarketSkillManager.StockSeconds(goods);
        time.Text = MarketTools.ShortTime(seconds);
        if (initTime0 == null)
            return;
        initTime0.Owner.Active = seconds != goods.timeConsuming;
        initTime0.Text = MarketTools.ShortTime(goods.timeConsuming);
    }

    [Callable]
    public void OnConfirm()
    {
        // The window takes a moment to close, and a second tap must not order again.
        var confirm = conformCallback;
        conformCallback = null;
        OnClose();
        if (confirm is not null)
            StoreHouseManager.Pay(coin, confirm);
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);
}
