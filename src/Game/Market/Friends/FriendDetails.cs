namespace Shopvane;

/// <summary>A friend from near: praise and number, the way to their market, and the end of the friendship.</summary>
public class FriendDetails : Component
{
    private MarketFriend marketFriend;

    /// <summary>Where the friend stands and waves.</summary>
    public SceneObject figure;

    public Label lblName, lblNo, lblPriseLevel;

    /// <summary>The marks of the praise level.</summary>
    public Sprite[] market_level = [];

    /// <summary>Not for the friend whom everybody has.</summary>
    public SceneObject btnDelete;

    public void SetUp(MarketFriend friend)
    {
        marketFriend = friend;
        QXItemModeMove.Place(figure, IconManager.getIconById(friend.headIcon)?.modelVisual).Alive()?.GetInChildren<Figure>()?.Animation.CrossFade("wave");
        lblName.Text = friend.name;
        lblNo.Text = friend.uid == 0 ? "" : GameText.Of("VFriendNo", friend.uid);
        lblPriseLevel.Text = friend.marketLevel.ToString();
        btnDelete.Active = friend.uid != 0;
        PraiseMarks.Show(market_level, MarketConfManager.instance!.GetMarketPriseLevelConfByPriseLevel(friend.marketLevel));
    }

    public static void Visit(MarketFriend friend)
    {
        // Without a car park of one's own there is nothing to do in another.
        if (MarketVisitOthersManager.Visit(friend.uid, MarketConst.ParkSysUnlock ? VisitFocusArea.Parks : VisitFocusArea.Market))
            WQUIManager.Instance?.CloseAllDialogs(false);
    }

    [Callable]
    public void OnVisit() => Visit(marketFriend);

    /// <summary>The player's own wardrobe.</summary>
    [Callable]
    public void OnTry() => WQUIManager.Instance?.OpenCustomDialog<QXCharactor>();

    [Callable]
    public void OnDelete() => Question.Ask(GameText.Of("ui_EndFriendship"), GameText.Of("DeleteFriendAlert"), () =>
    {
        if (!FriendSystemServerManager.Instance!.DeleteFriend(marketFriend.uid))
            return;
        WQUIManager.Instance?.CloseDialog(Owner);
        FriendSystemManager.RaiseDeleteFriend();
    });
}
