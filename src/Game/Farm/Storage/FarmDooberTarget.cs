namespace Shopvane;

/// <summary>The barn or the silo: what it stores flies to it.</summary>
public sealed class FarmDooberTarget : WQDooberTarget
{
    public override bool IsTargetForItem(string itemName) => WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(itemName) is { } item && id switch
    {
        "barn" => item is { showInBarn: true, showInSilo: false },
        "silo" => item.showInSilo,
        _ => false,
    };
}
