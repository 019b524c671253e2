namespace Shopvane;

/// <summary>A mark on whatever leads to the lucky machine, while a draw costs nothing.</summary>
public class LuckDrawTips : WatchingBadge
{
    protected override int Count => SuperMarketMgr.ShowRedPointAlert_LuckDraw() ? 1 : 0;
}
