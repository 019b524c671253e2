namespace Shopvane;

/// <summary>A mark on whatever leads to the lucky machine, while a draw costs nothing.</summary>
public class LuckDrawTips : WatchingBadge
{
    protected override int Count => SuperMarketMgr.Instance.ShowRedPointAlert_LuckDraw() ? 1 : 0;
}
