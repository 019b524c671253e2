namespace Shopvane;

/// <summary>A place for orders: empty, or with goods on their way that gems or a video bring sooner.</summary>
public class StoreHousePanelCell_Stock : Component
{
    public SceneObject haveItem;
    public SceneObject emptyItem;

    /// <summary>The time left.</summary>
    public Label Text;

    /// <summary>The price for getting the goods now.</summary>
    public Label SpUpText;
    public Sprite Sp;

    /// <summary>What the truck will fetch after this.</summary>
    public Sprite next;

    public Slider Progress;
    public Label stockCountText;

    /// <summary>Offers a film that shortens the wait, as long as the wait is longer than the film.</summary>
    public SceneObject film;

    private int shownSeconds = -1;

    /// <summary>The order that is shown here, if there is one.</summary>
    [Runtime] public StoreHouseManager.StockProgress? stock { get; private set; }

    public override void Update() => Refresh();

    public void SetUp(StoreHouseManager.StockProgress? order, StoreHouseManager.StockProgress? later = null)
    {
        next.Owner.Active = later is not null;
        if (later?.GetGoods() is { } wanted)
            next.SetSpriteToFit(wanted.IconForCurrentLanguage());
        stock = order;
        haveItem.Active = order is not null;
        emptyItem.Active = order is null;
        stockCountText.Text = $"{StoreHouseManager.StockCount}";
        shownSeconds = -1;
        if (order?.GetGoods() is { } goods)
            Sp.SetSpriteToFit(goods.IconForCurrentLanguage());
        Refresh();
    }

    /// <summary>The order has arrived: the cell keeps its look and shows no more changes.</summary>
    public void Forget() => stock = null;

    [Callable]
    public void OnClickUpgrade()
    {
        if (stock is not { StockEndLeftSec: > 0f } paidFor)
            return;
        if (Lessons.IsOnRails())
        {
            FinishNow(paidFor);
            return;
        }
        var price = PriceOf(paidFor);
        LargeSum.Ask(InventoryHelper.HardCurrency, price, () => PayFor(paidFor, price));
    }

    [Callable]
    public void OnVideo() => MarketVideo.PlayVideo(() =>
    {
        if (stock is null)
            return;
        stock.StockEndDateTime -= MarketConst.videoRestockTime;
        StoreHouseManager.UpdateStockState();
    });

    private static void PayFor(StoreHouseManager.StockProgress order, int price)
    {
        // It may have arrived while the question was open: then there is nothing left to pay for.
        if (!StoreHouseManager.StoreHouseStockList.Contains(order) || order.StockEndLeftSec <= 0f)
            return;
        if (!InventoryHelper.Pay("key", price, "StoreHouseStockSpeedup", "StoreHouseStockSpeedup"))
            return;
        GameCenter.SendPageTypeLog(2, "23", $"加速进货：花费{price}现金", "");
        FinishNow(order);
        SuperMarketMgr.Instance.SpeedupByCash += price;
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true, saveUncompressed: false);
    }

    private static int PriceOf(StoreHouseManager.StockProgress order) => MarketSpeedUpgrade.PriceFor((long)order.StockEndLeftSec);

    private static void FinishNow(StoreHouseManager.StockProgress order)
    {
        order.finishBySpeedUp = order.Progress;
        order.StockEndLeftSec = 0f;
        StoreHouseManager.UpdateStockState();
    }

    private void Refresh()
    {
        if (stock is null)
            return;
        Progress.Value = stock.Progress;
        var seconds = Math.Max(0, (int)stock.StockEndLeftSec);
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        Text.Text = WQTime.SecondsAsFormattedString(seconds);
        SpUpText.Text = $"{PriceOf(stock)}";
        film.Active = seconds > VideoScreen.Seconds;
    }
}
