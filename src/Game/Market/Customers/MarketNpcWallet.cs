namespace Shopvane;

/// <summary>A purse that opens above the till: coins fly out as it opens, energy and praise as it closes.</summary>
public class MarketNpcWallet : Component
{
    public Animation? Anim;
    public Sprite walletSprite;

    [Runtime] public MarketNpcBuyer? belongNpc;

    /// <summary>Plays the purse's clip from the beginning, for this customer.</summary>
    public void Open(MarketNpcBuyer customer)
    {
        belongNpc = customer;
        Owner.Active = true;
        Anim!.Stop();
        Anim.Play();
    }

    public Vector3 GetPosition() => walletSprite.Owner.Position;

    [Callable]
    public void PlayWalletOpenAnim()
    {
        if (belongNpc != null)
            belongNpc.PlayCollectCoinAnim();
    }

    [Callable]
    public void PlayWalletCloseAnim()
    {
        if (belongNpc != null)
            belongNpc.PlayCollectEnergy_PriseAnim();
    }
}
