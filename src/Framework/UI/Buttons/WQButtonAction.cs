namespace Shopvane;

/// <summary>The base of every button that does something when touched.</summary>
public class WQButtonAction : Component
{
    public WQButtonTrigger trigger;

    /// <summary>Whether a press or release plays the tap sound.</summary>
    public bool needSound = true;

    public virtual void PerformAction() => WQEngineNotifications.RaiseButtonAction(this);

    [Callable]
    public virtual void OnClick()
    {
        if (Enabled && trigger == WQButtonTrigger.OnClick)
            PerformAction();
    }

    [Callable]
    public void OnHover(bool over)
    {
        if (Enabled && trigger == (over ? WQButtonTrigger.OnMouseOver : WQButtonTrigger.OnMouseOut))
            PerformAction();
    }

    [Callable]
    public virtual void OnPress(bool pressed)
    {
        if (!Enabled || trigger != (pressed ? WQButtonTrigger.OnPress : WQButtonTrigger.OnRelease))
            return;
        if (needSound)
            WQEngineNotifications.RaiseSound("sndTap");
        PerformAction();
    }
}
