namespace Shopvane;

/// <summary>All packs that can be bought at any time, with a card for each size.</summary>
public sealed class PacksPage : Component
{
    public Grid cards;

    public override void OnEnable() => Show();

    public void Show() => cards.Fill<WelfareGiftPackageDialog, (WelfareGift Pack, AwardItem Offer)>(
        WelfareGiftManager.Packs.SelectMany(static pack => pack.Offers, static (pack, offer) => (pack, offer)),
        (card, size) => card.SetUp(size.Pack, size.Offer, this));
}
