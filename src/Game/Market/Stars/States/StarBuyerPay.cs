namespace Shopvane;

public class StarBuyerPay : BuyerPay
{
    protected override void OnBuyEnd() => buyerentity.ChangeState(new StarBuyerPayQueue());
}
