namespace Shopvane;

/// <summary>The button of a timed event in the HUD.</summary>
public abstract class EventHUD : WQButtonOpenDialog
{
    public abstract void Setup(WQEvent currentEvent);

    public abstract void ShowEventHud(bool show);
}
