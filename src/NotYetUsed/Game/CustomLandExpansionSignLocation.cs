namespace Shopvane;

/// <summary>Puts the sign of a piece of land for sale here instead of in its middle.</summary>
public class CustomLandExpansionSignLocation : Component
{
    public string LandExpansionId = "";
}
