namespace Shopvane;

/// <summary>A card of goods that can be sold: crops all at once, what the barn holds piece by piece. Orders pay better.</summary>
public class SiloCard : StorageCard
{
    /// <summary>The sale of all at once. Hidden for goods that nobody buys out of a storage.</summary>
    public SceneObject sale;

    /// <summary>Sells one with each tap.</summary>
    public ButtonSell single;

    public Label singlePrice;

    /// <summary>Everything else on the card. It moves to the middle when there is no sale.</summary>
    public SceneObject goods;

    public Label PriceLabel;
    public SceneObject IconCoin;

    public string SiloCardSellSound = "";

    /// <summary>How far the goods move down when there is no button for a sale.</summary>
    public float drop = 20f;

    private int _price;
    private float high;

    public override void Awake() => high = goods.LocalPosition.Y;

    public override void SetItem(ProtoInventoryItem item, int amount, FarmStorageType type)
    {
        base.SetItem(item, amount, type);
        _price = amount * item.offerPrice;
        PriceLabel.Text = $"{_price:N0}";
        sale.Active = item.showInSilo && _price > 0 && Dialog is { OverrideAction: null };
        single.Owner.Active = !item.showInSilo && amount > 0 && item.sellPrice > 0 && Dialog is { OverrideAction: null };
        single.ItemIdToSell = item.id;
        singlePrice.Text = $"{item.sellPrice:N0}";
        goods.LocalPosition = goods.LocalPosition with { Y = sale.Active || single.Owner.Active ? high : high - drop };
        var canSell = SiloManager.Instance is not { SellsLeft: 0 };
        sale.Get<Button>()!.Enabled = canSell;
        sale.Paint(canSell ? "green" : "grey");
    }

    [Callable]
    public void OnSell()
    {
        if (Item is not { } item)
            return;
        var (amount, price) = (Amount, _price);
        var question = VLoc.T2(
            "Dialogs", "Silo_SellQuestion", "amount", amount, "item", item.GetItemNameToken(amount), "price", LocaleFormatter.formatNumber(price)) ?? "";
        Question.Ask(GameText.Of("ui_Sell"), question, () => Sell(item, amount, price), "ui_Sell", item.icon);
    }

    /// <summary>Sells what the player was asked about, if it is still there. The card may show more by now.</summary>
    private void Sell(ProtoInventoryItem item, int amount, int price)
    {
        if (this == null || WQUIManager.Instance is not { } ui)
            return;
        var (place, owner) = (IconCoin.Position, Owner.Position);
        if (!FarmStorageManager.TakeOut(Type, item.id, amount, "SiloSale"))
            return;
        if (SiloManager.Instance is { SellsLeft: > 0 } silo)
            silo.SellsLeft--;
        if (SiloCardSellSound.Length > 0)
            WQEngineNotifications.RaiseSound(SiloCardSellSound);
        ui.SprayUIDoobersForResource(InventoryHelper.SoftCurrency, price, place, 0f);
        var pickup = ui.CreateMyDoober("xp", 1, owner, 0f, grantImmediate: false, 1, 0).Get<MyDoober>()!;
        (pickup.pauseTime, pickup.textColor, pickup.enableDooberSize) = (1f, Color.White.WithAlpha(0f), true);
        WQGameNotifications.RaiseSellSiloItem(item.id, amount);
    }
}
