namespace Shopvane;

/// <summary>
/// The sign over an empty shelf. It shows what a tap does there: lay out these goods, order some,
/// or choose. Once the player fills one shelf, the others follow as far as the storehouse has goods for them.
/// A shelf that got only a few goods this way has a sign again once the storehouse has better ones.
/// </summary>
public class ShelfSign : Component
{
    private const string Choose = "plus", Truck = "1f69a", Praise = "praise";

    /// <summary>The time from one shelf to the next, so that the player sees and hears each of them fill.</summary>
    private const float NextSeconds = 0.15f;

    /// <summary>A tap within this time after the goods made way for a price was still meant for the goods.</summary>
    private const float LateTapSeconds = 0.8f;

    public MarketShelf shelf;
    public Sprite bubble, picture;

    /// <summary>Tells how long an order for this shelf still takes, or which praise level brings its first goods.</summary>
    public Label wait;

    /// <summary>Tells what an order would cost.</summary>
    public Label price;

    private StoreHouseManager.StockProgress? coming;

    /// <summary>The goods that a tap orders, at the price that is shown.</summary>
    private MarketGoodConf? wanted;
    private bool showsGoods, isEmpty;
    private double paysFrom;
    private int shownSeconds;

    public override void OnEnable()
    {
        StoreHouseManager.OnStoreHouseStorageCountChange += OnStorage;
        StoreHouseManager.OnStoreHouseStockGoods += OnOrder;
        StoreHouseManager.OnStoreHouseStockSlotUnlock += OnTruck;
        StoreHouseManager.OnStoreHouseExpand += Show;
        MarketNotifications.MarketPriseLevel += OnPraise;
        MarketGoodItem.OnAuthorizeEvt += OnLicence;
        WQEngineNotifications.ResourceChanged += OnResource;
        WQEngineNotifications.DeedDone += OnDeed;
        Show();
    }

    public override void OnDisable()
    {
        StoreHouseManager.OnStoreHouseStorageCountChange -= OnStorage;
        StoreHouseManager.OnStoreHouseStockGoods -= OnOrder;
        StoreHouseManager.OnStoreHouseStockSlotUnlock -= OnTruck;
        StoreHouseManager.OnStoreHouseExpand -= Show;
        MarketNotifications.MarketPriseLevel -= OnPraise;
        MarketGoodItem.OnAuthorizeEvt -= OnLicence;
        WQEngineNotifications.ResourceChanged -= OnResource;
        WQEngineNotifications.DeedDone -= OnDeed;
    }

    public override void Update()
    {
        if (shelf.IsIdleAndEmpty != isEmpty)
            Show();
        // Nothing can be ordered before a truck is free.
        bubble.gray = picture.gray = wanted is not null && !StoreHouseManager.HasPlaceForOrder;
        var seconds = Math.Max(0, (int)(coming?.StockEndLeftSec ?? 0f));
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        wait.Text = seconds > 0 ? MarketTools.ShortTime(seconds) : "";
    }

    [Callable]
    public void OnClick()
    {
        MarketNotifications.RaiseClickNewOperation();
        if (shelf.GoodsToPutUp is { } stocked && shelf.PutUp(stocked))
            shelf.StartRoutine(FillOthers());
        else if (!shelf.IsIdleAndEmpty || Clock.RealTime < paysFrom)
            return;
        else if (coming is not null)
            MarketShelf.QuietNotice("ZRestocking", coming.GetGoods()?.NameForCureentLanguage());
        else if (wanted is not { } goods)
            shelf.SetRestock();
        else if (StoreHouseManager.HasPlaceForOrder || StoreHouseManager.CanPayForPlaceAnd(goods))
            shelf.Order(goods);
        else
            MarketShelf.QuietNotice("StockStoreSlotUsingFull");
    }

    private IEnumerator FillOthers()
    {
        var place = shelf.Owner.Position;
        foreach (var other in (SuperMarket.Instance.Alive()?.shelfList ?? []).OrderBy(other => Vector3.DistanceSquared(other.Owner.Position, place)))
        {
            if (other.GoodsToPutUp is null)
                continue;
            yield return Wait.Seconds(NextSeconds);
            // The player may have opened the shelf's menu, or left for the farm.
            if (!other.IsInHand && other.GoodsToPutUp is { } goods)
                other.PutUp(goods);
        }
    }

    private void Show()
    {
        var stocked = shelf.GoodsToPutUp;
        isEmpty = shelf.IsIdleAndEmpty;
        // The sign over a shelf with goods goes when nothing better is left for it.
        if (!isEmpty && stocked is null)
            return;
        coming = stocked is null ? shelf.OrderOnItsWay : null;
        shelf.Promise(coming);
        // When its order has gone to another shelf, a few leftovers are better than nothing.
        stocked ??= coming is null ? shelf.GoodsToPutUp : null;
        wanted = stocked is null && coming is null ? shelf.GoodsToOrder : null;
        if (showsGoods && stocked is null)
            paysFrom = Clock.RealTime + LateTapSeconds;
        showsGoods = stocked is not null;
        var canOrder = coming is not null || wanted is not null;
        var isTooEarly = stocked is null && !canOrder && shelf.goods.TrueForAll(MarketRestockPanel.isCanAuthorize);
        picture.SetSpriteToFit(stocked?.IconForCurrentLanguage() ?? (canOrder ? Truck : isTooEarly ? Praise : Choose));
        wait.Text = isTooEarly ? $"{MarketConfManager.instance!.GetPriseLevel(shelf.goods.Min(static goods => goods.unlockPrise))}" : "";
        price.Owner.Active = wanted is not null;
        if (wanted is not null)
            PriceTag.Show(null, price, InventoryHelper.SoftCurrency, StoreHouseManager.PriceOf(wanted));
        shownSeconds = 0;
    }

    private void OnStorage(StoreHouseManager.StoreHouseGoods changed, int delta) => Show();

    private void OnOrder(StoreHouseManager.StockProgress order) => Show();

    private void OnTruck(int index) => Show();

    private void OnPraise(int level) => Show();

    private void OnLicence(MarketGoodConf goods) => Show();

    /// <summary>
    /// With a better skill, each order may bring more goods and cost more. Once another shelf is full or being upgraded, what was for it may be for this one.
    /// </summary>
    private void OnDeed(DeedKind kind, int amount, long which)
    {
        if (kind is DeedKind.SkillUpgraded or DeedKind.GoodsLaid or DeedKind.ShelfUpgraded)
            Show();
    }

    /// <summary>With more coins, the player may be able to order more expensive goods.</summary>
    private void OnResource(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (itemName == InventoryHelper.SoftCurrency && coming is null)
            Show();
    }
}
