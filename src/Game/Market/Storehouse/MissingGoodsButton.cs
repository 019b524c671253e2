namespace Shopvane;

/// <summary>Orders everything that the shelves are short of, as far as the player can pay for it.</summary>
public class MissingGoodsButton : Component
{
    private const float LookSeconds = 0.5f;

    /// <summary>The distance between two pictures. When there are many, they overlap, so that all stay on the button.</summary>
    private const float Apart = 32f, RoomForGoods = 120f;

    /// <summary>Shown while something is missing that can be ordered.</summary>
    public SceneObject button;

    /// <summary>One picture for each kind of goods.</summary>
    public Grid goods;

    public Label price;

    private List<MarketGoodConf> offered = [];

    public override void Start() => StartRoutine(Look());

    /// <summary>Orders the missing goods. Nothing happens when the price has changed just before the tap.</summary>
    [Callable]
    public void OnOrder()
    {
        var told = price.Text;
        Show();
        if (price.Text != told)
            return;
        foreach (var one in offered)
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
        var now = StoreHouseManager.AffordableOf(StoreHouseManager.MissingGoods);
        button.Active = now.Count > 0 && !Lessons.IsOnRails();
        price.Text = LocaleFormatter.formatNumber(now.Sum(StoreHouseManager.PriceOf));
        if (now.SequenceEqual(offered))
            return;
        offered = now;
        goods.cell = new Vector2(MathF.Min(Apart, RoomForGoods / now.Count), 0f);
        goods.Fill<Sprite, MarketGoodConf>(now, static (picture, one) => picture.SetSpriteToFit(one.IconForCurrentLanguage()));
    }
}
