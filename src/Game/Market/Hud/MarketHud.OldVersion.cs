namespace Shopvane;

/// <summary>The first version kept the market in the preferences. What a player had there is taken over once.</summary>
public partial class MarketHud
{
    private static readonly string[] OldKeys = ["oldmarketLevel", "oldprise", "oldmarketcoin", "oldmarketkey"];

    private void TakeOverOldVersion()
    {
        if (!OldKeys.Any(Prefs.HasKey))
            return;
        var model = SuperMarketMgr.Instance;
        if (Prefs.HasKey("oldmarketLevel"))
            // It knew three sizes.
            model.mMarketLevel = Prefs.GetInt("oldmarketLevel", 1) switch
            {
                2 => MarketLevel.Market_LV_5,
                3 => MarketLevel.Market_LV_9,
                var size => (MarketLevel)Math.Clamp(size, 1, 10),
            };
        if (Prefs.HasKey("oldprise"))
            model.mPrise = model.mMarketLevel is MarketLevel.Market_LV_5 or MarketLevel.Market_LV_9
                ? MarketConfManager.instance!.GetPriseByLevel((int)model.mMarketLevel)
                : Prefs.GetInt("oldprise");
        InventoryHelper.Currency?.Add("coin", Prefs.GetInt("oldmarketcoin"), "oldmarket");
        InventoryHelper.Currency?.Add("key", Prefs.GetInt("oldmarketkey"), "oldmarket");
        StartRoutine(ForgetOldVersion());
    }

    /// <summary>Not before everything is in the saved game: whoever quits earlier finds it again at the next start.</summary>
    private static IEnumerator ForgetOldVersion()
    {
        while (WQGameManager.Instance?.SaveUserBlob(true) != true)
            yield return null;
        foreach (var key in OldKeys)
            Prefs.DeleteKey(key);
        Prefs.Save();
    }
}
