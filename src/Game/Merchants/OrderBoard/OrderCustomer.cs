namespace Shopvane;

/// <summary>Somebody in the valley who orders at the board. The object's name is part of the keys of their texts.</summary>
public class OrderCustomer : Component
{
    [RefersTo(typeof(ProtoInventoryItem))] public string[] wants = [];

    public string Name => VLoc.T("Dialogs", "OrderCustomer_" + Owner.Name) ?? "";

    public string Thanks => VLoc.T("Dialogs", $"OrderCustomer_{Owner.Name}_Thanks") ?? "";

    /// <summary>The picture of the face. The content build draws one of everybody in this row.</summary>
    public string Face => "face-" + Get<Figure>()!.outfit;
}
