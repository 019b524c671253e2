using System.Diagnostics;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Begins the game in this process, with everything but a window.</summary>
public static class Launch
{
    public const string NewFarm = "new-farm", Delivered = "as-delivered";

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10), BetweenTries = TimeSpan.FromSeconds(1);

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
    /// Reads the files that the start needs, so that the window doesn't stand still while a disk wakes up or a network is slow. Waits until the player's folder
    /// can be read: the game would otherwise begin without the player's settings and accounts.
    /// </summary>
    public static void ReadAhead()
    {
        string[] needed = ["settings.json", "secrets.json", "MarketRecord", "MarketRecord_IDTracker"], conversations = [];
        string[] rare = ["save.txt", "tempsave.txt", "notify", Path.Combine("Notice", "Notice.xml"), .. ShopTables.Files];
        var refusing = new Stopwatch();
        Insist(() => conversations = [.. Directory.GetDirectories(Paths.Data, "chat*").SelectMany(AtomicFile.ListAhead)]);
        // All at once, as each takes long on a slow network.
        Parallel.ForEach([.. InFolder(needed), .. conversations], file => Insist(() => AtomicFile.ReadAhead(file)));
        Parallel.ForEach(InFolder(rare), AtomicFile.LookAhead);

        static IEnumerable<string> InFolder(string[] names) => names.Select(static name => Path.Combine(Paths.Data, name));

        void Insist(Action read)
        {
            while (true)
                try
                {
                    read();
                    return;
                }
                catch (Exception e) when (e is IOException or UnauthorizedAccessException)
                {
                    if (Paths.IsAway)
                        refusing.Reset();
                    // The game can go on without a single file that is damaged. Whoever needs one that belongs to another user says so.
                    else if (e is UnauthorizedAccessException || refusing.Elapsed > Patience)
                        return;
                    else
                        refusing.Start();
                    Thread.Sleep(BetweenTries);
                }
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
