namespace Shopvane;

/// <summary>The stand by the water, or the boat beside it: a tap leads to the market, and coins float over it when something was sold.</summary>
public class TapOpenSeafarer : WQTouchBehavior
{
    private const float PollSeconds = 60f, BubbleHeight = 20f;

    /// <summary>Cargo in place of the stall.</summary>
    public bool atSea;

    private WQGuitarPick? mark;

    public static event Action<TapOpenSeafarer>? TapOpenSeafarerTap;

    private TradeMarket? Market => atSea ? SeafarerManager.Instance : SeafarerManager_New.Instance;

    public override void Start()
    {
        WQGameNotifications.TradingCollectSale += OnCollected;
        StartRoutine(LookNowAndThen());
    }

    public override void OnDestroy() => WQGameNotifications.TradingCollectSale -= OnCollected;

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent || WQGameManager.VisitMode)
            return false;
        TapOpenSeafarerTap?.Invoke(this);
        Open();
        return true;
    }

    private void Open()
    {
        if (atSea)
            SeafarerManager.PopSellDialog();
        else
            SeafarerManager_New.OpenBuyDialog(mark != null ? TradingTab.Sell : TradingTab.Global);
    }

    private IEnumerator LookNowAndThen()
    {
        while (true)
        {
            if (WQLevelManager.CurLevel >= SeafarerManager_New.UnlockLevel && !WQGameManager.VisitMode)
                Look();
            yield return Wait.Seconds(PollSeconds);
        }
    }

    private void Look() => Market?.AskCount(TradeMarket.MessageCode.TYPE_CHECKSOLD, "", ShowSold);

    private void OnCollected(string item, int amount) => Look();

    private void ShowSold(int count)
    {
        if (this == null || mark != null == count > 0)
            return;
        if (count == 0)
        {
            mark!.Remove();
            mark = null;
        }
        else if (atSea)
            SeafarerBoat.Instance?.FetchMoney(Mark);
        else
            Mark();
    }

    private void Mark()
    {
        mark = WQGuitarPickManager.Instance?.SpawnPick(Owner, BubbleHeight, "coin-pile");
        if (mark != null)
            mark.ClickHandler += Open;
    }
}
