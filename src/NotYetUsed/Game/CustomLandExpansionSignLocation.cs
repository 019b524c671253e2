namespace Shopvane;

/// <summary>The sign of a piece of land that can be bought stands here instead of in its middle.</summary>
public class CustomLandExpansionSignLocation : Component
{
    public string LandExpansionId = "";
}
