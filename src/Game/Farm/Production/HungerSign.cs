namespace Shopvane;

/// <summary>The sign over an animal that has eaten up. It shows what the animal would like next.</summary>
public sealed class HungerSign : Component
{
    public Sprite food;

    public override void Start()
    {
        var meal = (GetInParents<WQDataScript>()?.Data as ProtoMill)?.costType;
        food.SetSpriteToFit(WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(meal ?? "")?.icon);
    }
}
