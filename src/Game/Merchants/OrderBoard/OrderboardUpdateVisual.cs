namespace Shopvane;

/// <summary>Green pins on the order board, for orders that can be filled. Early in the game a bubble over the board says so, too.</summary>
public class OrderboardUpdateVisual : MerchantUpdateVisual
{
    private const int FirstMarkedLevel = 4, LastMarkedLevel = 7;

    /// <summary>The bubble, which also opens the board.</summary>
    public SceneObject? markObj;

    /// <summary>Whether any order can be filled now.</summary>
    public bool canBesold { get; private set; }

    public override void CheckAndUpdateVisual()
    {
        if (!IsEnabled || _merchantManager.Alive() is not OrderboardMerchantComponent board)
            return;
        foreach (var flag in canSellFlags)
            flag.Active = false;
        canBesold = false;
        var (simple, others) = (0, board.numBasicItems);
        foreach (var offer in board.GetOffers())
        {
            var flag = offer.sourceId == MerchantMangerComponent.BASIC ? simple++ : others++;
            if (!offer.check())
                continue;
            canBesold = true;
            ChangeFlagState(flag, true);
        }
        if (OrderboardShortCut.instance != null)
            OrderboardShortCut.instance.UpdateSoldState(canBesold);
        markObj.Show(canBesold && WQLevelManager.CurLevel is >= FirstMarkedLevel and <= LastMarkedLevel && !Lessons.IsFTUEActive());
    }
}
