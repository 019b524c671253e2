namespace Shopvane;

/// <summary>Notices when the player has left an order for a while that could be filled. The HUD then shows the way to the board.</summary>
public class OrderboardShortCut : Component
{
    private const int ImpatientLevel = 4;

    /// <summary>How many seconds must have passed since the board was closed, and since an order could be filled.</summary>
    public float waitTime = 30f;

    private double _lastCloseTime, _canSoldTime;
    private bool _startWait = true, _sthCanBesold;

    public static OrderboardShortCut? instance { get; private set; }

    public override void Awake()
    {
        if (!WQGameManager.VisitMode)
            instance = this;
    }

    public override void Start()
    {
        if (WQLevelManager.CurLevel == ImpatientLevel)
            waitTime /= 2f;
    }

    public override void Update()
    {
        if (OpenOrderboard.instance != null)
            OpenOrderboard.instance.UpdateState(_sthCanBesold && CheckTime());
    }

    public void OpenOrder() => Get<MerchantBehavior>()?.PopMerchantDialog();

    public void UpdateCloseTime() => (_lastCloseTime, _startWait) = (Clock.Time, true);

    public void UpdateSoldState(bool state)
    {
        if (state && _startWait)
            (_canSoldTime, _startWait) = (Clock.Time, false);
        _sthCanBesold = state;
    }

    private bool CheckTime() => Clock.Time - _lastCloseTime >= waitTime && Clock.Time - _canSoldTime >= waitTime;
}
