namespace Shopvane;

/// <summary>The sign in a car park that is still closed.</summary>
public class MarketParkTips : Component
{
    [Callable]
    public static void OnClick()
    {
        if (MarketHud.isVisitMode)
            MarketTools.Notice("OthersParkLock");
        else
            MarketTools.TellWhenItOpens("Cars");
    }
}
