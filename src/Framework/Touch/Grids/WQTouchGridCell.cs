namespace Shopvane;

/// <summary>A cell of a touch grid, which passes touches on to it.</summary>
public abstract class WQTouchGridCell : Component
{
    public virtual void OnClick() { }

    public virtual void OnHeld() { }

    public virtual void OnPress(bool pressed) { }
}
