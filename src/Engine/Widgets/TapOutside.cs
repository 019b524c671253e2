namespace Shopvane.Engine;

/// <summary>Calls when the player presses anywhere but on its object or what lies below it.</summary>
public class TapOutside : Component
{
    public Callback? tapped;

    public Action? OnTapped { get; set; }

    public override void Update()
    {
        if (!Pointer.WentDown)
            return;
        for (var o = Pointer.Pressed; o != null; o = o.Parent)
            if (o == Owner)
                return;
        tapped?.Invoke();
        OnTapped?.Invoke();
    }
}
