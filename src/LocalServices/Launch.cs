using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Begins the game in this process, with everything but a window.</summary>
public static class Launch
{
    public const string NewFarm = "new-farm", Delivered = "as-delivered";

    /// <summary>For tests and journeys, whose players know the game already. The step "lessons" makes them newcomers.</summary>
    public static void Begin() => BeginKnown(isDebug: false);

    /// <summary>
    /// For a journey: one with the line "new-farm" begins on a farm where nothing has been built yet, and one with "as-delivered"
    /// as a real newcomer does, with all that comes by itself.
    /// </summary>
    public static Action For(string journey, bool isDebug = false)
    {
        var isFarmNew = Journey.Asks(journey, NewFarm);
        if (Journey.Asks(journey, Delivered))
            return () => Begin(isDebug);
        return () => BeginKnown(isDebug, isFarmNew);
    }

    /// <summary>The same with the developers' tools, if wanted.</summary>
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
            // Only events still come by themselves.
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

    /// <param name="isDebug">With the developers' tools.</param>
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
