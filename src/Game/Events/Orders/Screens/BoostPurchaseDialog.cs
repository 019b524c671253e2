namespace Shopvane;

/// <summary>Offers the boosts of the running event.</summary>
public class BoostPurchaseDialog : Component
{
    public Grid marketCards;

    public override void Start()
    {
        if (EventMerchantComponent.Instance.Alive()?.Event is { } orders)
            marketCards.Fill<BoostMarketCard, ProtoBoost>(Boost.Of(orders), static (card, boost) => card.Setup(boost));
    }
}
