namespace Shopvane;

/// <summary>A cell that a <see cref="WQTouchGrid"/> touches.</summary>
public abstract class WQTouchGridCell : Component
{
    public virtual void OnClick() { }

    public virtual void OnHeld() { }

    public virtual void OnPress(bool pressed) { }
}
