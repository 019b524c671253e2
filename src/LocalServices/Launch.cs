using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Begins the game in this process, with everything but a window.</summary>
public static class Launch
{
    public const string NewFarm = "new-farm", Delivered = "as-delivered";

    /// <summary>Begins the game for tests and journeys, whose players know it already. The step "lessons" makes them newcomers.</summary>
    public static void Begin() => BeginKnown(isDebug: false);

    /// <summary>
    /// Returns how to begin the game for a journey. With the line "new-farm" nothing has been built on the farm yet; with "as-delivered" the player
    /// is a real newcomer, for whom everything comes by itself.
    /// </summary>
    public static Action For(string journey, bool isDebug = false)
    {
        var isFarmNew = Journey.Asks(journey, NewFarm);
        if (Journey.Asks(journey, Delivered))
            return () => Begin(isDebug);
        return () => BeginKnown(isDebug, isFarmNew);
    }

    /// <summary>Begins the game for a player who knows it already.</summary>
    public static void BeginKnown(bool isDebug, bool isFarmNew = false)
    {
        Begin(isDebug);
        UncalledWindows.Watch();
        if (!Prefs.HasKey(Lessons.AreOver))
        {
            Prefs.SetInt(Lessons.AreOver, 1);
            Prefs.SetString(OfferOfDay.Day, "2999-01-01");
            Prefs.SetString(HUD.VisitGuideSeen, "Visited");
            WQBootstrap.KnowsFirstScreens = true;
        }
        WalkPet.FindsThings = false;
        WQEngineNotifications.GameDidLoad += static () =>
        {
            foreach (var news in WQProtoDatabase.All<ProtoMarketingPopup>())
                WQMarketingPopupManager.SetMarketingSeen(news.id);
            // Marks the news cards as seen, so that only events still come by themselves.
            foreach (var card in WQProtoDatabase.All<ProtoMotd>().Where(static card => card.autopopMaxViews > 0))
                card.runtimeAutopopViewedCount = card.autopopMaxViews;
            InventoryHelper.SetFlag(Haoyou.Introduced, 1);
            InventoryHelper.SetFlag(CraftingDialog.TentGuideShown, 1);
            foreach (var merchant in WQProtoDatabase.All<ProtoMerchant>())
                InventoryHelper.SetFlag(MerchantBehavior.MetFlag(merchant.id), 1);
        };
        if (isFarmNew)
            return;
        WQEngineNotifications.GameWillLoad += static () =>
            WQProtoDatabase.GetDataByTypeAndId<ProtoMapZone>("Everything")!.content = WQProtoDatabase.GetDataByTypeAndId<ProtoMapZone>("SettledFarm")!.content;
    }

    /// <summary>Begins a run that only says which folder the program waits for.</summary>
    public static void BeginWaiting()
    {
        TypeRegistry.Add(typeof(Launch).Assembly);
        App.Begin();
        Assets.Open(Assets.FindFolder());
        FolderWait.Show();
    }

    /// <summary>
    /// Reads the files that the game reads first, so that a disk that has to wake up, or a slow network, has them ready. Otherwise, the window would stand
    /// still.
    /// </summary>
    public static void ReadAhead()
    {
        foreach (var name in (string[])["settings.json", "secrets.json", "MarketRecord"])
            try
            {
                File.ReadAllBytes(Path.Combine(Paths.Data, name));
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // The game finds out by itself, and knows what to do.
            }
    }

    /// <param name="isDebug">Whether to add the developers' tools.</param>
    public static void Begin(bool isDebug)
    {
        TypeRegistry.Add(typeof(Launch).Assembly);
        App.Begin();
        Assets.Open(Assets.FindFolder());
        SavedPreferences.Open(Path.Combine(Paths.Data, "settings.json"));
        Secrets.Open(Path.Combine(Paths.Data, "secrets.json"));
        StandIns.Start();
        if (isDebug)
            EngineObject.Instantiate(Assets.Load<SceneObject>("debug-tools")!).KeepAcrossLoads = true;
        Scenes.Load("Bootstrap");
    }
}
