namespace Shopvane;

/// <summary>A pack of the welfare window.</summary>
public sealed class WelfareGift
{
    private const string Bought = "MonthCard_LeftDay_End";

    public int id;

    /// <summary>Keys of the language table.</summary>
    public string name = "", desc = "";

    public WelfareGiftType type;

    /// <summary>Whether it brings something on each of thirty days.</summary>
    public bool isMonth;

    public bool IsBuyed => isMonth ? Pass.LeftDays > 0 : Prefs.GetString(Bought + id).Length > 0;

    /// <summary>Whether it can't be bought again.</summary>
    public bool IsOnlyOnce => type is WelfareGiftType.Chengzhang or WelfareGiftType.Xinshou or WelfareGiftType.Meigui;

    public MonthPass Pass => new(id);

    public AwardItem Offer => Offers.First();

    /// <summary>The sizes in which it is sold.</summary>
    public IEnumerable<AwardItem> Offers => WelfareGiftManager.AwardItemsList.Where(offer => offer.giftId == id);

    /// <summary>Collects what a pack for a month brings today.</summary>
    public void CollectShare(Vector3 from) => Pass.Collect(Offer.nextItems ?? [], "WelfareGift", from);

    /// <param name="offer">The size to buy.</param>
    /// <param name="then">Called together with the payment, so that both are saved at once.</param>
    public void Buy(AwardItem offer, string picture, Action then) => PaymentSDK.doCharge(offer.PayId, 1, GameText.Of(name), () =>
    {
        if (!IsBuyed)
            Pass.Begin();
        Prizes.Give(offer.Goods, "WelfareGift", Vector3.Zero);
        then();
        WQEngineNotifications.RaiseAlertManagerUpdate();
    }, picture: picture);
}
