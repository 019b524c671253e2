namespace Shopvane;

/// <summary>The first version kept the market in the preferences. What a player had there is taken over once.</summary>
internal static class OldMarket
{
    private static readonly string[] Keys = [WQGameManager.OldLevel, WQGameManager.OldPraise, WQGameManager.OldCoins, WQGameManager.OldGems];

    /// <param name="owner">Runs the routine that deletes the old values.</param>
    public static void TakeOver(SceneObject owner)
    {
        if (!Keys.Any(Prefs.HasKey))
            return;
        var model = SuperMarketMgr.Instance;
        if (Prefs.HasKey(WQGameManager.OldLevel))
            // The first version had only three sizes.
            model.mMarketLevel = Prefs.GetInt(WQGameManager.OldLevel, 1) switch
            {
                2 => MarketLevel.Market_LV_5,
                3 => MarketLevel.Market_LV_9,
                var size => (MarketLevel)Math.Clamp(size, 1, 10),
            };
        if (Prefs.HasKey(WQGameManager.OldPraise))
            model.mPrise = model.mMarketLevel is MarketLevel.Market_LV_5 or MarketLevel.Market_LV_9
                ? MarketConfManager.instance!.GetPriseByLevel((int)model.mMarketLevel)
                : Prefs.GetInt(WQGameManager.OldPraise);
        InventoryHelper.Currency?.Add("coin", Prefs.GetInt(WQGameManager.OldCoins), "oldmarket");
        InventoryHelper.Currency?.Add("key", Prefs.GetInt(WQGameManager.OldGems), "oldmarket");
        Routines.Run(owner, Forget());
    }

    /// <summary>Deletes the old values once everything is in the saved game. A player who quits before that finds them again at the next start.</summary>
    private static IEnumerator Forget()
    {
        while (WQGameManager.Instance?.SaveUserBlob(saveImmediate: true) != true)
            yield return null;
        foreach (var key in Keys)
            Prefs.DeleteKey(key);
        Prefs.Save();
    }
}
