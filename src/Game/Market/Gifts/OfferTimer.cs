namespace Shopvane;

/// <summary>How long the offer still stands.</summary>
public class OfferTimer : HudTimer
{
    protected override long End => SuperMarketMgr.Instance.LimitEndTime;
}
