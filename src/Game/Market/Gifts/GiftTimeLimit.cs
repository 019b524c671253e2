namespace Shopvane;

/// <summary>The window of the limited-time offer in the market. It closes when the offer changes.</summary>
public class GiftTimeLimit : Component
{
    private LimitType CurType;
    private MarketGift m_Gift;

    public Label lblTitle, lblBtnBuy, lblPrevPrice, lblTimeLeft;
    public GiftPackageItem[] rewards = [];

    /// <summary>One dot for each offer; the one for this offer is highlighted.</summary>
    public Sprite[] marks = [];

    public override void Awake() => MarketNotifications.LimitChange += OnLimitChange;

    public override void OnDestroy() => MarketNotifications.LimitChange -= OnLimitChange;

    public override void Update() => lblTimeLeft.Text = IAPManager_New.TimeLeft(SuperMarketMgr.Instance.LimitEndTime);

    public void Setup(LimitType type, MarketGift gift)
    {
        (CurType, m_Gift) = (type, gift);
        lblTitle.Text = GameText.Of(gift.name);
        PocketMoneyPill.ShowPrice(lblBtnBuy, gift.payId);
        lblPrevPrice.Text = IAPManager_New.FormerPrice(gift.prev_price);
        GiftPackageItem.ShowAll(rewards, gift.Goods);
        for (var i = 0; i < marks.Length; i++)
            marks[i].ShowAsPageDot(i + 1 == (int)type);
    }

    [Callable]
    public void OnConfirm()
    {
        // Another offer may have taken its place by the time the payment is through.
        var type = CurType;
        m_Gift.Buy(() => MarketNotifications.RaiseLimitBuyed(type));
    }

    private void OnLimitChange(LimitType type) => WQUIManager.CloseDialog(Owner);
}
