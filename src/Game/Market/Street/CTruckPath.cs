namespace Shopvane;

/// <summary>A route through the street, from point to point.</summary>
[Authored]
public class CTruckPath
{
    public SceneObject[] pathitems = [];
}
