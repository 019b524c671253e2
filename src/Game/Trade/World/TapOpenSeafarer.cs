namespace Shopvane;

/// <summary>The stand by the water and the boat beside it: a tap leads to the market, and coins float over it when something was sold.</summary>
public class TapOpenSeafarer : WQTouchBehavior
{
    private const float PollSeconds = 60f, BubbleHeight = 20f;

    /// <summary>What lies there is the player's own.</summary>
    public bool showsSales;

    private WQGuitarPick? mark;

    public static event Action<TapOpenSeafarer>? TapOpenSeafarerTap;

    public override void Start()
    {
        if (!showsSales)
            return;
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

    private void Open() => SeafarerManager_New.OpenBuyDialog(mark != null ? TradingTab.Sell : TradingTab.Global);

    private IEnumerator LookNowAndThen()
    {
        while (true)
        {
            if (WQLevelManager.CurLevel >= SeafarerManager_New.UnlockLevel && !WQGameManager.VisitMode)
                SeafarerManager_New.Instance?.AskCount(SeafarerManager_New.MessageCode.TYPE_CHECKSOLD, "", ShowSold);
            yield return Wait.Seconds(PollSeconds);
        }
    }

    private void OnCollected(string item, int amount) => SeafarerManager_New.Instance?.AskCount(SeafarerManager_New.MessageCode.TYPE_CHECKSOLD, "", ShowSold);

    private void ShowSold(int count)
    {
        if (this == null || mark != null == count > 0)
            return;
        if (count > 0)
        {
            mark = WQGuitarPickManager.Instance?.SpawnPick(Owner, BubbleHeight, "coin-pile");
            if (mark != null)
                mark.ClickHandler += Open;
            return;
        }
        mark!.Remove();
        mark = null;
    }
}
