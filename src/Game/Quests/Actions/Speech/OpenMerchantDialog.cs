namespace Shopvane;

/// <summary>Opens a merchant's dialog, as soon as the merchant is there.</summary>
public class OpenMerchantDialog(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (GameActionUtils.FindObjectByName(Data.param1 ?? "") is { } place)
            place.GetInChildren<MerchantBehavior>()?.PopMerchantDialog();
        else
            TryLater();
    }
}
