namespace Shopvane;

/// <summary>A boost with its price. The window closes as soon as one is chosen, as the purchase asks by itself.</summary>
public class BoostMarketCard : Component
{
    public Sprite icon, currency, card;
    public Label amountLabel, durationLabel, priceLabel;

    /// <summary>Shown for a boost with a price, and for the first one, which is a present.</summary>
    public SceneObject price, free, gift;

    private ProtoBoost boost;

    public void Setup(ProtoBoost protoBoost)
    {
        boost = protoBoost;
        icon.SetSpriteToFit(boost.iconName);
        amountLabel.Text = VLoc.T2("Dialogs", "Event003_MarketCard_Boost_Tiny", "percent", boost.amount) ?? "";
        durationLabel.Text = WQTime.SecondsAsFormattedString(EventMerchantComponent.Instance!.UsableSeconds(boost.duration), 2).Trim();
        PriceTag.Show(currency, priceLabel, boost.currency!, boost.GetPrice());
        var isFree = EventMerchantComponent.IsFree(boost);
        price.Active = !isFree;
        free.Active = gift.Active = isFree;
        card.SpriteName = isFree ? "card-selected" : "card";
    }

    [Callable]
    public void OnPurchase()
    {
        WQUIManager.CloseDialog(GetInParents<WQDialog>()!.Owner);
        EventMerchantComponent.Instance.Alive()?.PurchaseBoost(boost);
    }
}
