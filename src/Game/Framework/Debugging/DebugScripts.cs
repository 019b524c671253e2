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
            DeveloperCommands.WatchTheGame();
    }

    public override void Update()
    {
        if (Keys.WentDown(Key.F12))
            setDebug();
        // While its line takes the keys, it closes by its button or Escape and F1.
        if (Keys.WentDown(Key.F1))
            WQDebugConsole.IsOpen = !WQDebugConsole.IsOpen;
    }

    public void setDebug() => isDebugMode = !isDebugMode;

    public override void OnGui(Gui gui)
    {
        if (isDebugMode && Get<LocalMonitor>() == null && gui.Button(new Rect(0f, 0f, gui.Width * 0.2f, gui.Height * 0.2f), "打开引导"))
            Owner.Add<LocalMonitor>();
    }
}
