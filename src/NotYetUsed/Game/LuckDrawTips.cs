namespace Shopvane;

/// <summary>Badge for whatever leads to the lucky machine, shown while a draw costs nothing.</summary>
public class LuckDrawTips : WatchingBadge
{
    protected override int Count => SuperMarketMgr.ShowRedPointAlert_LuckDraw() ? 1 : 0;
}
