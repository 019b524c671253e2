using System.Globalization;

namespace Shopvane;

/// <summary>
/// Whether a package may be offered: by itself only once a day, by chance, and neither to beginners nor to who can't pay it. The server can
/// name places where one comes more or less often, and how often a day it is shown there at most.
/// </summary>
public static partial class IAPManager_New
{
    /// <summary>Told to the statistics: something in the game led to it, and no button.</summary>
    public const int OpenedInGame = 47;

    private const int LevelOfOffers = 5;

    /// <summary>The runtime value that decides.</summary>
    private const string Switch = "OffersByThemselves";

    private static readonly PerRun<Dictionary<int, double>> NextOffers = new(static () => []);

    /// <summary>
    /// The game may come with a package by itself, customers may carry some, and offers tell how long they stand. Else players are left in
    /// peace, and find them all in Mr Finch's shop.
    /// </summary>
    public static bool OffersByChance
    {
        get => SavedValue.Read(WQVRuntime.Values, Switch, false);
        set => WQVRuntime.Values[Switch] = value;
    }

    /// <summary>How long an offer still stands, as its window tells it; empty while nobody is to be hurried.</summary>
    public static string TimeLeft(long end) =>
        OffersByChance && WQTime.TimeLeft(end) is { Length: > 0 } time ? GameText.Of("offer_time", time) : "";

    /// <summary>What the same things cost otherwise; empty when they are no cheaper now.</summary>
    public static string FormerPrice(int sum) => sum > 0 ? GameText.Of("offer_instead", PayConstant.Words(sum)) : "";

    /// <summary>A package that another window may offer beside what it is for; null while the player is left in peace.</summary>
    public static Currency? OfferNow(int id) => GetGift(id) is { } gift && MayOffer(gift) ? gift : null;

    /// <summary>By chance, and once the player has eyes for it.</summary>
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

    /// <summary>1 on a new day as well as after the first time.</summary>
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
