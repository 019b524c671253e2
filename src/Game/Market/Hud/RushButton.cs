namespace Shopvane;

/// <summary>The button that starts a rush hour. It works at any time, but only shines and calls for a touch while most shelves have goods to sell.</summary>
public class RushButton : Component
{
    private static readonly Color OrangeRim = Color.Parse("#8F4408"), GreyRim = Color.Parse("#6B5F4E");

    public Sprite picture;
    public Label text;

    /// <summary>Lets the button hop when it begins to shine.</summary>
    public HopsTwice hop;

    /// <summary>What shines around the button.</summary>
    public SceneObject[] lights;

    public override void Update()
    {
        var shines = SuperMarket.Instance is { IsWellStocked: true };
        picture.SpriteName = shines ? "button-orange" : "button-grey";
        text.outline = shines ? OrangeRim : GreyRim;
        hop.Enabled = shines;
        foreach (var light in lights)
            light.Active = shines;
    }
}
