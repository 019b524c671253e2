namespace Shopvane;

/// <summary>Looks around while the star does, then buys like everybody else.</summary>
public class StarNpcFanStroll : StarBuyerStroll
{
    public override void Exit(ICharacter buyer) => buyerentity.ChangeState(new BuyerGotoBuy());
}
