using System.Globalization;

namespace Shopvane;

/// <summary>
/// Decides whether a package may be offered. By itself one comes only once a day, by chance, and neither to beginners nor to players who can't pay
/// it. The server can name a place where a package comes more or less often, and how often a day at most.
/// </summary>
public static partial class IAPManager_New
{
    /// <summary>Tells the statistics that something in the game has opened the package, and not a button.</summary>
    public const int OpenedInGame = 47;

    private const int LevelOfOffers = 5;

    /// <summary>The runtime value that turns these offers on.</summary>
    private const string SwitchInRuntimeValues = "OffersByThemselves";

    private static readonly PerRun<Dictionary<int, double>> NextOffers = new(static () => []);

    /// <summary>
    /// Whether the game may offer packages by itself, customers may carry some, and offers tell how long they last. If not, players are left in
    /// peace, and find all packages in Mr Finch's shop.
    /// </summary>
    public static bool OffersByChance
    {
        get => SavedValue.Read(WQVRuntime.Values, SwitchInRuntimeValues, false);
        set => WQVRuntime.Values[SwitchInRuntimeValues] = value;
    }

    /// <summary>A text that tells how long an offer lasts; empty while players are left in peace.</summary>
    public static string TimeLeft(long end) =>
        OffersByChance && WQTime.TimeLeft(end) is { Length: > 0 } time ? GameText.Of("offer_time", time) : "";

    /// <summary>A text with what the same things usually cost; empty if they are no cheaper now.</summary>
    public static string FormerPrice(int sum) => sum > 0 ? GameText.Of("offer_instead", PayConstant.Words(sum)) : "";

    /// <summary>A package that another window may offer in addition; null if none may be offered now.</summary>
    public static Currency? OfferNow(int id) => GetGift(id) is { } gift && MayOffer(gift) ? gift : null;

    /// <summary>Offers a package by chance, once the player has time for it.</summary>
    public static void QueueOpenGiftDialog(GiftType gift) => Attention.WhenFree(() => OpenGiftDialog((int)gift, OpenedInGame, odds: true));

    private static bool MayOffer(Currency gift)
    {
        if (!OffersByChance || !OfferOfDay.IsDue || !PocketMoney.CanPay(gift.payId)
            || Rng.Range(0, 100) >= OddsOf(gift) || Lessons.IsFTUEActive() || WQLevelManager.CurLevel < LevelOfOffers
            || NextOffers.Value.GetValueOrDefault(gift.id) > Clock.RealTime)
            return false;
        NextOffers.Value[gift.id] = Clock.RealTime + ServerValue(gift.id, "cd", gift.cd);
        OfferOfDay.Note();
        return true;
    }

    private static int OddsOf(Currency gift) => PlaceOf(gift.id)?.Odds ?? ServerValue(gift.id, "odds", gift.odds);

    private static int ServerValue(int gift, string name, int standard)
    {
        var offers = GameCenter.Instance.Alive()?.param?.GetValueOrDefault("hotsell") as OrderedMap;
        var values = offers?.GetValueOrDefault(gift.ToString(CultureInfo.InvariantCulture)) as OrderedMap;
        return values is null ? standard : SavedValue.Read(values, name, standard);
    }

    private static GiftsboxEntry? PlaceOf(int gift) => GiftsboxEntry.All.LastOrDefault(entry => entry.Box == gift);

    private static bool HasPlaceLeft(int gift, int place) =>
        PlaceOf(gift) is not { Most: > 0 } rule || rule.Place != place || ShownToday(gift) <= rule.Most;

    /// <summary>How often a package was shown today. 1 can also mean that it wasn't shown yet.</summary>
    private static int ShownToday(int gift) => OnceADay.IsFromToday(DateKey(gift)) ? Prefs.GetInt(CountKey(gift), 1) : 1;

    private static void CountShown(int gift, int place)
    {
        if (PlaceOf(gift)?.Place != place)
            return;
        Prefs.SetInt(CountKey(gift), OnceADay.IsFromToday(DateKey(gift)) ? Prefs.GetInt(CountKey(gift)) + 1 : 1);
        Prefs.SetString(DateKey(gift), Clock.LocalNow.ToString(CultureInfo.InvariantCulture));
    }

    private static string DateKey(int gift) => $"gift{gift}datetime";

    private static string CountKey(int gift) => $"gift{gift}time";
}
