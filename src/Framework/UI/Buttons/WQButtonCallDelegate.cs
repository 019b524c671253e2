namespace Shopvane;

public delegate void OnActivate(WQButtonCallDelegate button);

/// <summary>A button that calls code when it is used.</summary>
public class WQButtonCallDelegate : WQButtonAction
{
    public OnActivate? OnActivateMethod;

    public event OnActivate? Clicked;

    public override void PerformAction()
    {
        base.PerformAction();
        OnActivateMethod?.Invoke(this);
        Clicked?.Invoke(this);
    }
}
