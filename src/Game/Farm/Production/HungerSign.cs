namespace Shopvane;

/// <summary>Over an animal that has eaten up: what it would like next.</summary>
public sealed class HungerSign : Component
{
    public Sprite food;

    public override void Start()
    {
        var meal = (GetInParents<WQDataScript>()?.Data as ProtoMill)?.costType;
        food.SetSpriteToFit(WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(meal ?? "")?.icon);
    }
}
