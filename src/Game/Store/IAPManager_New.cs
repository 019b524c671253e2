namespace Shopvane;

/// <summary>Gift packages, the shop's rows, and how many materials the shop has sold in this period.</summary>
public static partial class IAPManager_New
{
    private const string BoughtMaterials = "BuyedMaterial:";
    private const int FewThings = 3;

    private static readonly PerRun<List<Currency>> Packages = new(ReadPackages);
    private static readonly PerRun<List<StoreCurrency>> Rows = new(ReadRows);
    private static readonly PerRun<Dictionary<int, Items>> Things = new(static () =>
        ShopTables.Read<Items>("Asset_Items", "Items>0>Item").ToDictionary(static item => item.itemId));
    private static readonly PerRun<List<Number>> Numbers = new(static () => ShopTables.Read<Number>("Asset_Number", "Numbers>0>Number"));
    private static readonly PerRun<List<InviteReward>> Invitations = new(static () => ShopTables.Read<InviteReward>("Asset_InviteReward", "Rewards>0>Reward"));

    public static List<StoreCurrency> StoreCurrencyList => Rows.Value;

    /// <summary>Sorted by how many invited players must have come.</summary>
    public static List<InviteReward> InviteRewardList => Invitations.Value;

    /// <summary>The things that the publisher's numbers stand for.</summary>
    public static IReadOnlyDictionary<int, Items> ItemsList => Things.Value;

    /// <summary>The pictures that the shop's rows and packages name.</summary>
    public static IEnumerable<string> Icons =>
    [
        .. Rows.Value.Select(static row => row.icon),
        .. Packages.Value.SelectMany(static gift => gift.items.Select(static item => item.icon).Prepend(gift.icon)),
    ];

    /// <summary>Reads the tables again, as newer ones have come.</summary>
    public static void ReadAgain() => (Packages.Value, Rows.Value) = (ReadPackages(), ReadRows());

    public static int GetMaterialBuyedCount() => Prefs.GetInt(BoughtMaterials);

    public static void SetMaterialBuyedCount(int count) => Prefs.SetInt(BoughtMaterials, count);

    /// <summary>The package with this id, with coins that grow with the player.</summary>
    public static Currency? GetGift(int id) => Packages.Value.Find(gift => gift.id == id) is { } gift ? gift.With(DailyCoins.Grown(gift.items)) : null;

    public static List<Currency> GetGiftListByType(string type) => Packages.Value.FindAll(gift => gift.type == type);

    /// <summary>A number in Chinese words, or in digits if the table has no words for it.</summary>
    public static string GetChineseNumber(int arabNumber) =>
        Numbers.Value.FindLast(number => number.arabNum == arabNumber)?.chineseNum is { Length: > 0 } words ? words : $"{arabNumber}";

    /// <param name="id">The id of the package.</param>
    /// <param name="openPos">Where in the game it was opened, for the statistics.</param>
    /// <param name="odds">Whether the game offers it by itself: then it only opens now and then, and not for beginners.</param>
    public static WQDialog? OpenGiftDialog(int id, int openPos, bool odds = false)
    {
        if (GetGift(id) is not { } gift || !HasPlaceLeft(id, openPos) || odds && !MayOffer(gift))
            return null;
        // These packages are only one day's gift of the month card. If none is waiting, the whole card is offered instead.
        if (id is MonthCard.Gift or MonthCard.SameGift && !MonthCard.IsGiftWaiting)
        {
            CountShown(id, openPos);
            return MarketGiftManager.OpenMarketGift(MarketGiftType.Xianjin);
        }
        var dialog = WQUIManager.Instance?.OpenDialogByName(gift.items.Count > FewThings ? "GiftPackageLarge" : "GiftPackage")?.Get<GiftPackageDialog_Small>();
        if (dialog != null)
            CountShown(id, openPos);
        dialog?.Setup(gift, openPos);
        return dialog?.Get<WQDialog>();
    }

    private static List<Currency> ReadPackages() => ShopTables.Read<Currency>("Asset_GiftPackage", "Hotsells>0>Hotsell");

    private static List<StoreCurrency> ReadRows() => ShopTables.Read<StoreCurrency>("Asset_StoreCurrency", "StoreShops>0>StoreShop");
}
