namespace Shopvane;

/// <summary>Orders everything that the shelves are short of, as far as the player can pay for it.</summary>
public class MissingGoodsButton : Component
{
    private const float LookSeconds = 0.5f;

    /// <summary>The distance between two pictures. When there are many, they overlap, so that all stay on the button.</summary>
    private const float Apart = 32f, RoomForGoods = 120f;

    /// <summary>Shown while something is missing that can be ordered.</summary>
    public SceneObject button;

    /// <summary>One picture for each order; none where there is no room for them.</summary>
    public Grid? goods;

    public Label price;

    /// <summary>
    /// Whether it stands in the hall. There it waits until the shelves have got what the storehouse has, leaves a single order to the shelf's own sign,
    /// and asks before most of the purse is spent, since a click may have been meant for something else.
    /// </summary>
    public bool isInHall;

    /// <summary>Whether it orders what the shelves will be short of tomorrow.</summary>
    [Runtime] public bool isForTomorrow;

    private List<MarketGoodConf> offered = [];

    private static bool IsHallReady => !MarketHud.isVisitMode
        && SuperMarket.Instance.Alive()?.shelfList.TrueForAll(static shelf => shelf.GoodsToPutUp is null) == true;

    public override void Start() => StartRoutine(Look());

    /// <summary>Orders the missing goods. Nothing happens when the price has changed just before the tap.</summary>
    [Callable]
    public void OnOrder()
    {
        var told = price.Text;
        Show();
        if (price.Text != told)
            return;
        var wanted = offered;
        if (isInHall)
            LargeSum.Ask(
                InventoryHelper.SoftCurrency, wanted.Sum(StoreHouseManager.PriceOf), () => Order(wanted), what: GameText.Of("ui_OrderMissing"));
        else
            Order(wanted);
    }

    private void Order(List<MarketGoodConf> wanted)
    {
        foreach (var one in wanted)
            if (StoreHouseManager.HasPlaceForOrder
                && StoreHouseManager.HasRoomForOrder
                && InventoryHelper.Pay(InventoryHelper.SoftCurrency, StoreHouseManager.PriceOf(one), "Restock"))
                StoreHouseManager.RaiseStockGoods(one);
        Show();
    }

    private IEnumerator Look()
    {
        while (true)
        {
            Show();
            yield return Wait.Seconds(LookSeconds);
        }
    }

    private void Show()
    {
        var now = StoreHouseManager.AffordableOf(isForTomorrow ? StoreHouseManager.GoodsForTomorrow : StoreHouseManager.MissingGoods);
        button.Active = now.Count > 0 && !Lessons.IsOnRails() && (!isInHall || now.Count > 1 && IsHallReady);
        price.Text = LocaleFormatter.formatNumber(now.Sum(StoreHouseManager.PriceOf));
        if (now.SequenceEqual(offered))
            return;
        offered = now;
        if (goods == null)
            return;
        goods.cell = new Vector2(MathF.Min(Apart, RoomForGoods / now.Count), 0f);
        goods.Fill<Sprite, MarketGoodConf>(now, static (picture, one) => picture.SetSpriteToFit(one.IconForCurrentLanguage()));
    }
}
