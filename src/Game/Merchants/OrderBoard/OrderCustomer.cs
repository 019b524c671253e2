namespace Shopvane;

/// <summary>Somebody in the valley who orders at the board. The object bears the name, which stands in the texts.</summary>
public class OrderCustomer : Component
{
    [RefersTo(typeof(ProtoInventoryItem))] public string[] wants = [];

    public string Name => VLoc.T("Dialogs", "OrderCustomer_" + Owner.Name) ?? "";

    public string Thanks => VLoc.T("Dialogs", $"OrderCustomer_{Owner.Name}_Thanks") ?? "";

    /// <summary>The picture of the face, which the content build draws of everybody in this row.</summary>
    public string Face => "face-" + Get<Figure>()!.outfit;
}
