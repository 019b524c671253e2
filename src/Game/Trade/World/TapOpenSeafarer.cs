namespace Shopvane;

/// <summary>
/// The stand by the water, or the boat beside it. A tap leads to the market, and coins float over it when something
/// was sold. On a visit the stand is the friend's.
/// </summary>
public class TapOpenSeafarer : WQTouchBehavior
{
    private const float PollSeconds = 60f;

    /// <summary>Whether this is the boat with its cargo, rather than the stand.</summary>
    public bool atSea;

    private WQGuitarPick? mark;

    public static event Action<TapOpenSeafarer>? TapOpenSeafarerTap;

    private TradeMarket? Market => atSea ? SeafarerManager.Instance : SeafarerManager_New.Instance;

    public override void Start()
    {
        WQGameNotifications.TradingCollectSale += OnCollected;
        WQGameManager.VisitModeChanged += OnVisitModeChanged;
        FriendSellDialog.CheckFriSelling += Look;
        StartRoutine(LookNowAndThen());
    }

    public override void OnDestroy()
    {
        WQGameNotifications.TradingCollectSale -= OnCollected;
        WQGameManager.VisitModeChanged -= OnVisitModeChanged;
        FriendSellDialog.CheckFriSelling -= Look;
    }

    public override bool OnTap()
    {
        if (atSea && WQGameManager.VisitMode)
            return false;
        TapOpenSeafarerTap?.Invoke(this);
        BouncyArrow.DetachArrow(Owner);
        Open();
        return true;
    }

    private void Open()
    {
        if (WQGameManager.VisitMode)
            SeafarerManager_New.Request_GetFriend();
        else if (atSea)
            SeafarerManager.PopSellDialog();
        else
            SeafarerManager_New.OpenBuyDialog(mark != null ? TradingTab.Sell : TradingTab.Global);
    }

    private IEnumerator LookNowAndThen()
    {
        while (true)
        {
            Look();
            yield return Wait.Seconds(PollSeconds);
        }
    }

    private void OnVisitModeChanged(bool isVisit)
    {
        RemoveMark();
        Look();
    }

    private void Look()
    {
        if (WQLevelManager.CurLevel < SeafarerManager_New.UnlockLevel)
            return;
        var isVisit = WQGameManager.VisitMode;
        if (!isVisit)
            Market?.AskCount(TradeMarket.MessageCode.TYPE_CHECKSOLD, "", Show);
        else if (!atSea && NeighborVisitManager.curFriendInfo is { } friend)
            Market?.AskCount(TradeMarket.MessageCode.TYPE_FRISELLING, friend.id, Show);

        void Show(int count)
        {
            if (isVisit == WQGameManager.VisitMode)
                ShowSold(count);
        }
    }

    private void OnCollected(string item, int amount) => Look();

    private void ShowSold(int count)
    {
        if (this == null)
            return;
        if (Get<SoldLots>() is { } lots)
        {
            // The boat has to go out again for the money of lots that were sold since.
            if (count > lots.Count)
                SeafarerBoat.Instance?.FetchMoney(ShowLots);
            else if (count < lots.Count)
                ShowLots();
        }
        else if (mark != null != count > 0)
        {
            if (count == 0)
                RemoveMark();
            else
                Mark();
        }

        void ShowLots() => Market!.Request_GetMine(problem =>
        {
            if (this != null && !WQGameManager.VisitMode && problem is null)
                lots.Show(Market.Mine);
        });
    }

    private void RemoveMark()
    {
        if (mark != null)
            mark.Remove();
        mark = null;
        Get<SoldLots>()?.Show([]);
    }

    private void Mark()
    {
        if (!WQGameManager.VisitMode)
        {
            GameSounds.PlayOnFarm("sndStallSold");
            // The sign on the map needs to know of the sale as well.
            Market!.Request_GetMine(static _ => { });
        }
        // The mark floats as low as the counter, as the order board stands behind the roof.
        mark = WQGuitarPickManager.Instance?.SpawnPick(Owner, 0f, WQGameManager.VisitMode ? "sea-trade" : "coin-pile");
        if (mark != null)
            mark.ClickHandler += Open;
    }
}
