namespace Shopvane;

/// <summary>The button that starts a rush hour. It works at any time, but only shines and calls for a touch while most shelves have goods to sell.</summary>
public class RushButton : Component
{
    /// <summary>On the button itself, which hops when it begins to shine.</summary>
    public HopsTwice hop;

    /// <summary>What shines around the button.</summary>
    public SceneObject[] lights;

    private bool? isShining;

    public override void Update()
    {
        var shines = SuperMarket.Instance is { IsWellStocked: true };
        if (shines == isShining)
            return;
        isShining = shines;
        hop.Owner.Paint(shines ? "orange" : "grey");
        hop.Enabled = shines;
        foreach (var light in lights)
            light.Active = shines;
    }
}
