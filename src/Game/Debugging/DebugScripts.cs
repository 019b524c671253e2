using System.Globalization;

namespace Shopvane;

/// <summary>The developers' tools, in a debug build only: F1 opens the console, F12 shows and hides the buttons for the rest.</summary>
public class DebugScripts : Component
{
    public bool _showPaymentLog;

    private bool isDebugMode;

    public static DebugScripts? instance { get; private set; }

    public static bool isShowPaymentLog => instance.Alive()?._showPaymentLog == true;

    public override void Start()
    {
        instance = this;
        if (!DebugHelp.isDebug())
            Owner.Active = false;
        else
            WatchTheGame();
    }

    public override void Update()
    {
        if (Keys.WentDown(Key.F12))
            setDebug();
        // While the console's line takes the keys, it closes by its button, or by Escape and then F1.
        if (Keys.WentDown(Key.F1))
            WQDebugConsole.IsOpen = !WQDebugConsole.IsOpen;
    }

    public void setDebug() => isDebugMode = !isDebugMode;

    public override void OnGui(Gui gui)
    {
        if (isDebugMode && Get<LocalMonitor>() == null && gui.Button(new Rect(0f, 0f, Screen.UnitWidth * 0.2f, Screen.UnitHeight * 0.2f), "打开引导"))
            Owner.Add<LocalMonitor>();
    }

    /// <summary>Shows the values that a developer wants to see first.</summary>
    private static void WatchTheGame()
    {
        _ = new WatchCall("time", static () => Clock.LocalNow.ToString("ddd HH:mm:ss", CultureInfo.InvariantCulture));
        _ = new WatchCall("speed", static () => Clock.TimeScale);
        _ = new WatchCall("level", static () => InventoryHelper.CountOf("level"));
        _ = new WatchCall("xp", static () => InventoryHelper.CountOf("xp"));
        _ = new WatchCall("coins", static () => InventoryHelper.CountOf("coin"));
        _ = new WatchCall("gems", static () => InventoryHelper.CountOf("key"));
        _ = new WatchCall("praise level", static () => SuperMarketMgr.Instance.curPriseLevel);
        _ = new WatchCall("customers", static () => MarketTools.NpcBuyerNumber_SelfMarket);
        _ = new WatchCall("drawing calls", static () => SceneDrawing.List.BatchCount);
        _ = new WatchCall("quads", static () => SceneDrawing.List.Vertices.Length / 4);
        _ = new WatchCall("managed MB", static () => (GC.GetTotalMemory(forceFullCollection: false) / 1048576f).ToString("0.0", CultureInfo.InvariantCulture));
        // Helps to place something in the market.
        _ = new WatchCall("market place", PlaceInMarket);
        _ = new WatchCall("quest", static () => WQQuestManager.Instance?.runningQuest?.id);
    }

    private static string PlaceInMarket() =>
        SuperMarket.Instance is { } market && Pointer.PlaceIn(market.Owner) is { } place
            ? string.Create(CultureInfo.InvariantCulture, $"{place.X:0} {place.Y:0}")
            : "";
}
