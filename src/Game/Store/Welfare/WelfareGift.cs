using System.Globalization;

namespace Shopvane;

/// <summary>A pack of the welfare window, bought once.</summary>
public sealed class WelfareGift
{
    private const string Bought = "MonthCard_LeftDay_End";

    public int id;

    /// <summary>Keys of the language table.</summary>
    public string name = "", desc = "";

    public WelfareGiftType type;

    public bool IsBuyed => Prefs.GetString(Bought + id).Length > 0;

    public AwardItem Offer => WelfareGiftManager.AwardItemsList.First(offer => offer.giftId == id);

    /// <param name="then">Runs with the payment, so that both are saved together.</param>
    public void Buy(string picture, Action then) => PaymentSDK.doCharge(Offer.PayId, 1, GameText.Of(name), () =>
    {
        Prefs.SetString(Bought + id, WQTime.getServerTime().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture));
        PaymentSDK.Deliver(Offer.nowItmes ?? [], "WelfareGift", Vector3.Zero);
        then();
        WQEngineNotifications.RaiseAlertManagerUpdate();
    }, picture: picture);
}
