using System.Globalization;

namespace Shopvane;

/// <summary>Twelve materials that Mr Finch sells for coins and gems, once each. Every five minutes there are others, or at once for a few gems.</summary>
public static class MaterialShelf
{
    public const int SwapPrice = 5;

    private const string OnShelf = "MTRKD", SoldMark = "matesIDssa", Sold = "suailed", Since = "goout";
    private const string Swaps = "ShopRefreshAmount", SwapDay = "ShopLastRefreshTime";
    private const string DayFormat = "yyyy/MM/dd";
    private const int SwapsADay = 20;

    private static readonly int[] DrawnOfGroup = [7, 2, 2, 1];
    private static readonly PerRun<List<ShopMaterial>> All = new(ReadRows);

    /// <summary>The goods on the shelf, without those that no longer suit the player's level.</summary>
    public static List<ShopMaterial> Materials =>
    [
        .. Prefs.GetString(OnShelf).Split('_', StringSplitOptions.RemoveEmptyEntries)
            .Select(static id => All.Value.Find(row => row.id.ToString(CultureInfo.InvariantCulture) == id))
            .OfType<ShopMaterial>()
            .Where(static row => row.IsFor(WQLevelManager.CurLevel)),
    ];

    /// <summary>Seconds until there are new goods; 0 if a wrong clock has filled the shelf in the future.</summary>
    public static int SecondsLeft => WQTime.CurrentUnix() is var now && FilledAt > now ? 0 : (int)(FilledAt + StorePanel.refreshGapTIme - now);

    /// <summary>What the map says about the shelf: how much is left to buy.</summary>
    public static string Note => SecondsLeft <= 0 ? VLoc.T("Dialogs", "Shop_FreshGoods") ?? ""
        : Materials.Count - IAPManager_New.GetMaterialBuyedCount() is > 0 and var left ? VLoc.T2("Dialogs", "Shop_GoodsLeft", "count", left) ?? "" : "";

    public static int SwapsLeft => OnceADay.IsFromToday(SwapDay) ? Prefs.GetInt(Swaps, SwapsADay) : SwapsADay;

    /// <summary>When the shelf was filled, in Unix seconds.</summary>
    private static long FilledAt => long.TryParse(Prefs.GetString(Since), CultureInfo.InvariantCulture, out var time) ? time : 0;

    /// <summary>Reads the table again, as a newer one has come.</summary>
    public static void ReadAgain() => All.Value = ReadRows();

    public static bool IsSold(ShopMaterial material) => Prefs.GetString(SoldMark + material.id) == Sold;

    /// <summary>Fills the shelf with new goods if it is time.</summary>
    /// <returns>False if the old goods are still there.</returns>
    public static bool RefillIfDue()
    {
        if (SecondsLeft > 0 && Materials.Count > 0)
            return false;
        Fill();
        return true;
    }

    public static void Swap(Action then)
    {
        if (SwapsLeft < 1 || !InventoryHelper.Pay(InventoryHelper.HardCurrency, SwapPrice, "shopPanelRefresh", "storesPanel"))
            return;
        Prefs.SetInt(Swaps, SwapsLeft - 1);
        Prefs.SetString(SwapDay, Clock.LocalNow.ToString(DayFormat, CultureInfo.InvariantCulture));
        Fill();
        then();
    }

    /// <summary>Hands over something that is paid for, and marks it as sold.</summary>
    public static void Take(ShopMaterial material, Vector3 from)
    {
        Prefs.SetString(SoldMark + material.id, Sold);
        IAPManager_New.SetMaterialBuyedCount(IAPManager_New.GetMaterialBuyedCount() + 1);
        Prizes.Give(material.items, "shopItemGrid", from);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>
    /// Draws from each group at random. What was there before only comes again if there is nothing else. Goods that many buy come first, then reduced ones.
    /// </summary>
    internal static List<ShopMaterial> Draw(IReadOnlyList<ShopMaterial> rows, int level, IReadOnlyList<ShopMaterial> before) =>
    [
        .. DrawnOfGroup.Index()
            .SelectMany(drawn => rows.Where(row => row.group == drawn.Index + 1 && row.IsFor(level))
                .OrderBy(before.Contains)
                .ThenBy(static _ => Rng.Value)
                .Take(drawn.Item))
            .OrderBy(static row => row.sailtab < 1)
            .ThenBy(static row => row.discount <= 0),
    ];

    private static List<ShopMaterial> ReadRows() => ShopTables.Read<ShopMaterial>("Asset_StoreMaterial", "Materials>0>Material");

    private static void Fill()
    {
        var drawn = Draw(All.Value, WQLevelManager.CurLevel, Materials);
        foreach (var material in drawn)
            Prefs.SetString(SoldMark + material.id, "unsailed");
        Prefs.SetString(OnShelf, string.Concat(drawn.Select(static material => "_" + material.id)));
        Prefs.SetString(Since, WQTime.CurrentUnix().ToString(CultureInfo.InvariantCulture));
        IAPManager_New.SetMaterialBuyedCount(0);
    }
}
