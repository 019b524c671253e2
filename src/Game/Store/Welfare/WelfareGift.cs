namespace Shopvane;

/// <summary>A pack of the welfare window.</summary>
public sealed class WelfareGift
{
    private const string Bought = "MonthCard_LeftDay_End";

    public int id;

    /// <summary>Keys of the language table.</summary>
    public string name = "", desc = "";

    public WelfareGiftType type;

    /// <summary>Brings something on each of thirty days.</summary>
    public bool isMonth;

    public bool IsBuyed => isMonth ? Pass.LeftDays > 0 : Prefs.GetString(Bought + id).Length > 0;

    /// <summary>All others can be bought again.</summary>
    public bool IsOnlyOnce => type is WelfareGiftType.Chengzhang or WelfareGiftType.Xinshou or WelfareGiftType.Meigui;

    public MonthPass Pass => new(id);

    public AwardItem Offer => Offers.First();

    /// <summary>Some packs come in several sizes.</summary>
    public IEnumerable<AwardItem> Offers => WelfareGiftManager.AwardItemsList.Where(offer => offer.giftId == id);

    /// <summary>What a pack for a month brings today.</summary>
    public void CollectShare(Vector3 from) => Pass.Collect(Offer.nextItems ?? [], "WelfareGift", from);

    /// <param name="offer">Which size.</param>
    /// <param name="then">Runs with the payment, so that both are saved together.</param>
    public void Buy(AwardItem offer, string picture, Action then) => PaymentSDK.doCharge(offer.PayId, 1, GameText.Of(name), () =>
    {
        if (!IsBuyed)
            Pass.Begin();
        Prizes.Give(offer.nowItmes ?? [], "WelfareGift", Vector3.Zero);
        then();
        WQEngineNotifications.RaiseAlertManagerUpdate();
    }, picture: picture);
}
