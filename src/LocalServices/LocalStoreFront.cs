using Economy;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Sells for the online shop through the valley's bank. Purchases that are paid but not closed are in the saved game, as the money is.</summary>
public sealed class LocalStoreFront : SavedComponent, IStoreFront
{
    private readonly List<OpenPurchase> open = [];
    private IStoreFrontListener? listener;

    public override void Awake() => EconomyRoad.Store = this;

    public void Startup(IStoreFrontListener listener)
    {
        this.listener = listener;
        foreach (var purchase in open.ToList())
            App.Post(() => Tell(purchase));
    }

    public void Purchase(Item item, string requestId, OrderedMap? additionalProperties)
    {
        var payPoint = item.XData.OptInt("payPoint", 0);
        var price = PayConstant.InPlayMoney(payPoint);
        if (price <= 0 || WQUIManager.Instance?.OpenCustomDialog<PaymentDialog>() is not { } bill)
            listener!.OnPurchaseError(requestId, EconomyErrorCode.BillingNotSupported);
        else
        {
            var goods = Currency.Words(EconomyRoad.GoodsOf(item.Adjustments, additionalProperties));
            var picture = PackageSale.PackageOf(item.Code)?.icon ?? "1f6cd-fe0f";
            bill.Setup(payPoint, goods, picture, isPaid => App.Post(() =>
            {
                if (isPaid && PocketMoney.Instance?.Take(price) == true)
                    Sell(item, price, requestId, additionalProperties);
                else
                    listener!.OnPurchaseCancelled(requestId);
            }));
        }
    }

    /// <summary>Nothing that is sold for money is permanent, so only purchases that are still open can be reported again.</summary>
    public void RestorePurchases() => App.Post(() =>
    {
        if (this == null)
            return;
        listener!.OnRestoreInitiated();
        foreach (var purchase in open.ToList())
            Tell(purchase);
        listener.OnRestoreCompleted();
    });

    public void UpdateItemPrices(IReadOnlyCollection<string> itemSkus) => App.Post(() =>
    {
        if (this != null && itemSkus.Count > 0)
            listener!.OnItemInfo(
            [
                .. itemSkus.Select(static sku => (Sku: sku, PayPoint: int.TryParse(sku.Split('.')[^1], out var payPoint) ? payPoint : 0))
                    .Where(static one => PayConstant.getPayPointPrice(one.PayPoint) > 0)
                    .Select(static one => new StoreItemInfo(one.Sku, null, null, PayConstant.PriceText(one.PayPoint))),
            ]);
    });

    public void ClosePurchase(string transactionId)
    {
        if (open.RemoveAll(purchase => purchase.id == transactionId) > 0)
            WQGameManager.RequestSaveUserBlob();
    }

    public void RefundPurchase(string transactionId)
    {
        if (open.Find(purchase => purchase.id == transactionId) is { } purchase)
            PocketMoney.Instance!.PayBack(purchase.price);
        ClosePurchase(transactionId);
    }

    protected override void Exchange(SavedFields fields) => fields.Records("open", open);

    private static string? NullIfEmpty(string text) => text.Length > 0 ? text : null;

    private void Sell(Item item, int price, string requestId, OrderedMap? properties)
    {
        var id = Rng.StrongId();
        var data = Json.Write(new OrderedMap { ["transactionId"] = id, ["itemSku"] = item.Sku, ["date"] = Clock.UnixNow });
        var purchase = new OpenPurchase
        {
            id = id, sku = item.Sku!, price = price, data = data, signature = LocalEconomy.Sign(data),
            requestId = requestId, variant = item.VariantCode ?? "", properties = Json.Write(properties),
        };
        open.Add(purchase);
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        Tell(purchase);
    }

    private void Tell(OpenPurchase purchase)
    {
        if (this != null)
            listener!.OnPurchaseSuccess(new Receipt(purchase.id, purchase.sku, purchase.data, purchase.signature)
            {
                RequestId = NullIfEmpty(purchase.requestId),
                VariantCode = NullIfEmpty(purchase.variant),
                AdditionalProperties = Json.ReadMap(purchase.properties),
            });
    }

    /// <summary>A purchase that is paid but not handed over yet.</summary>
    private sealed class OpenPurchase : SavedRecord
    {
        public string id = "", sku = "", data = "", signature = "", requestId = "", variant = "", properties = "";
        public int price;

        protected override void Exchange(SavedFields fields)
        {
            id = fields.Value("id", id);
            sku = fields.Value("sku", sku);
            data = fields.Value("data", data);
            signature = fields.Value("signature", signature);
            requestId = fields.Value("requestId", requestId);
            variant = fields.Value("variant", variant);
            properties = fields.Value("properties", properties);
            price = fields.Value("price", price);
        }
    }
}
