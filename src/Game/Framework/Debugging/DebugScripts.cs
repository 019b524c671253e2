namespace Shopvane;

/// <summary>The developers' tools, in a debug build only: F12 shows and hides the buttons that open them.</summary>
public class DebugScripts : Component
{
    private bool isDebugMode;

    public override void Start()
    {
        if (!DebugHelp.isDebug())
            Owner.Active = false;
    }

    public override void Update()
    {
        if (Keys.WentDown(Key.F12))
            setDebug();
    }

    public void setDebug() => isDebugMode = !isDebugMode;

    public override void OnGui(Gui gui)
    {
        if (isDebugMode && Get<LocalMonitor>() == null && gui.Button(new Rect(0f, 0f, gui.Width * 0.2f, gui.Height * 0.2f), "打开引导"))
            Owner.Add<LocalMonitor>();
    }
}
