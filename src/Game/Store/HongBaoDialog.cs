namespace Shopvane;

/// <summary>
/// A red packet that opens by itself after a few seconds and shows a gift package. The packages that we ship for
/// it are free; another one would show its price. However a free packet is closed, the player gets its gifts.
/// </summary>
public class HongBaoDialog : Component
{
    private const float closeTime = 6f, Pale = 0.45f;
    private const int FreePacket = 111, OtherPacket = 112, Place = 59;

    private static int index;

    /// <summary>The pictures of the gifts.</summary>
    public Sprite[] rewardSprite = [];

    public Label[] rewardLabel = [];

    /// <summary>Holds all gifts; pale until the packet opens.</summary>
    public Panel gifts;

    public SceneObject closedObj;
    public SceneObject hongBaoObj;

    /// <summary>The first is for free packages, the other two are for those with a price.</summary>
    public SceneObject takeButton, buyButton, laterButton;

    public Label costLabel;

    private Currency currency;
    private float curTime;

    public static HongBaoDialog? Instance { get; private set; }

    private bool HasPrice => PayConstant.getPayPointPrice(currency.payId) > 0;

    public override void Attached() => Instance = this;

    public override void Awake()
    {
        hongBaoObj.Active = false;
        gifts.alpha = Pale;
        currency = IAPManager_New.GetGift(++index % 2 == 1 ? FreePacket : OtherPacket)!;
        for (var i = 0; i < rewardSprite.Length; i++)
        {
            rewardSprite[i].Owner.Parent!.Active = i < currency.items.Count;
            if (i >= currency.items.Count)
                continue;
            rewardSprite[i].SetSprite(Currency.IconOf(currency.items[i].key), keepOldScale: true);
            rewardLabel[i].Text = "×" + LocaleFormatter.formatNumber(currency.items[i].amount);
        }
        takeButton.Active = !HasPrice;
        buyButton.Active = laterButton.Active = HasPrice;
        if (HasPrice)
            PocketMoneyPill.ShowPrice(costLabel, currency.payId);
        else
            // The packet counts for today by now, even if the game ends while it is open.
            currency.items.ForEach(static gift => InventoryHelper.Promise(gift.key, gift.amount));
    }

    public override void Update()
    {
        if (hongBaoObj.Active)
            return;
        curTime += Clock.UnscaledDelta;
        if (curTime >= closeTime)
            Unwrap();
    }

    [Callable]
    public void Unwrap()
    {
        closedObj.Active = false;
        hongBaoObj.Active = true;
        gifts.alpha = 1f;
        WQEngineNotifications.RaiseSound("sndGift");
    }

    [Callable]
    public void OnBuy() => PaymentSDK.doCharge(currency.payId, Place, GameText.Of(currency.name), () =>
    {
        Prizes.Give(currency.items, "HongBao", Vector3.Zero);
        if (this != null)
            WQUIManager.CloseDialog(Owner);
    }, picture: currency.icon);

    [Callable]
    public void OnDialogClosing()
    {
        if (HasPrice)
            return;
        var items = currency.items;
        for (var i = 0; i < items.Count; i++)
        {
            InventoryHelper.KeepPromise(items[i].key, items[i].amount);
            var place = rewardSprite[i].Owner.Position;
            WQUIManager.Instance!.CreateMyDoober(items[i].key, items[i].amount, place, 0f, grantImmediate: true, items.Count, i, OnTheFarm.IsFar)
                .Get<MyDoober>()!.pauseTime = 1f;
        }
    }
}
