namespace Shopvane;

/// <summary>Has the order board ask for a certain item.</summary>
public class EnsureMerchantOfferAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (GameActionUtils.FindObjectByName(Data.param3 ?? "").Alive()?.GetInChildren<OrderboardMerchantComponent>() is { } board)
            board.ForceItemOffer(Data.param1 ?? "", GetInt(Data.param2), GetInt(Data.param4) is >= 1 and var coins ? coins : -1);
    }
}
