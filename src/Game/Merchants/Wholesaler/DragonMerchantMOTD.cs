namespace Shopvane;

/// <summary>Tells what the wholesaler's stamps buy, and leads to it in the build store.</summary>
public class DragonMerchantMOTD : DialogMOTD
{
    public override void OnClick()
    {
        base.OnClick();
        Market.OpenDialog("HouseDragon_01");
    }
}
