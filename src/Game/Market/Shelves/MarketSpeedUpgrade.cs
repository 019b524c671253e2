namespace Shopvane;

/// <summary>
/// The window over a shelf that is being upgraded or filled. It shows the progress and offers to finish the work
/// at once. After every restock it fills its bar quickly, and it disappears when the work is done.
/// </summary>
public class MarketSpeedUpgrade : Component
{
    private const int Hour = 3600;
    private const int HalfHour = 1800;

    public Label time;
    public Slider progress;
    public Label cost;
    public Label descrip;

    /// <summary>Runs along the bar: a truck while the shelf is filled, a hammer while it is upgraded.</summary>
    public SceneObject? anchor;
    public SceneObject button;

    /// <summary>Whether a tap in the market may close the window.</summary>
    public bool candeDestroy;

    /// <summary>Seconds until the window folds up by itself.</summary>
    public float waitHideSec = 3f;

    public SceneObject progressUI;
    public SceneObject? ADParentArea;
    public SceneObject? costArea;

    /// <summary>Called with the progress of the bar, from 0 to 1.</summary>
    public Action<float>? speedUpCallback;

    [Runtime] public MarketShelf shelf;

    private int upSpeedCost;
    private float curwaitSec;
    private bool isShow = true;
    private bool isFilling;
    private long shownSeconds = -1;

    private bool IsRunning => shelf.ShelfState() is MarketShelfState.Restock or MarketShelfState.Upgrade;

    private long EndTime => shelf.ShelfState() == MarketShelfState.Upgrade ? shelf.shelfOffer!.upgradeEndTime : shelf.cur_GoodsOffer?.restockEndTime ?? 0;

    public override void Start()
    {
        MarketNotifications.ClickNewOperation += HideProgress;
        ShowProgress();
    }

    public override void OnDestroy() => MarketNotifications.ClickNewOperation -= HideProgress;

    public void Setup(MarketShelf target)
    {
        shelf = target;
        var isUpgrade = shelf.ShelfState() == MarketShelfState.Upgrade;
        ADParentArea.Show(isUpgrade);
        costArea.Show(isUpgrade);
        time.Owner.Active = isUpgrade;
        descrip.Text = GameText.Of(isUpgrade ? "ZUpGrading" : "ZRetocking");
        cost.Text = $"{(isUpgrade ? shelf.shelfConf!.upgradeSpeedCost : shelf.cur_GoodsConf?.restockDiamond ?? 0)}";
        if (anchor != null && anchor.Find(isUpgrade ? "qichejinhuo" : "chuizi") is { } other)
            other.Active = false;
    }

    public void ShowProgress()
    {
        isShow = true;
        curwaitSec = waitHideSec;
        WQDialog.TweenIn(progressUI);
    }

    public void HideProgress()
    {
        if (Lessons.IsOnRails() || !isShow)
            return;
        isShow = false;
        WQDialog.TweenOut(progressUI);
    }

    /// <summary>The price in gems for the seconds that are left: one for every 10 minutes of the first hour, then one for every half hour.</summary>
    public static int PriceFor(long seconds) =>
        (int)Math.Max(1L, seconds <= Hour ? seconds / 600 + 1 : (seconds - Hour) / HalfHour + 7);

    [Callable]
    public void OnConfirmClick()
    {
        if (!IsRunning || isFilling)
            return;
        if (Lessons.IsOnRails() || !GlobalConfigSingleton.config.showSpeedUpConfirm)
        {
            Pay(upSpeedCost);
            return;
        }
        var price = upSpeedCost;
        var end = EndTime;
        var text = shelf.ShelfState() == MarketShelfState.Upgrade ? "speed_up_upgrade" : "speed_up_restock";
        var gems = WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(InventoryHelper.HardCurrency)?.GetItemName(price);
        Question.Ask(GameText.Of("ui_SpeedUp"), GameText.Of(text, price, gems), () =>
        {
            // It may have ended while the question was open: then there is nothing left to pay for.
            if (this != null && IsRunning && !isFilling && EndTime == end)
                Pay(price);
        }, picture: "23f0");
    }

    [Callable]
    public void OnVideo() => MarketVideo.PlayVideo(() =>
    {
        if (shelf.ShelfState() == MarketShelfState.Upgrade)
            shelf.shelfOffer!.upgradeEndTime -= MarketConst.videoUpGradeTime;
    });

    /// <summary>Fills the bar within a second, after which the window disappears.</summary>
    public void ShowUpgradeProgressEffect()
    {
        Owner.Active = true;
        if (isFilling)
            return;
        isFilling = true;
        candeDestroy = false;
        StartRoutine(Fill());
    }

    public void PlayDoneEffect()
    {
        candeDestroy = true;
        if (Owner.Parent is { } place && shelf != null)
            MarketHud.AddUpgradeEffect2Shelf(place, shelf);
        DestroyNow(Owner);
    }

    public override void Update()
    {
        if (shelf == null)
            return;
        if (!isFilling && shelf.ShelfState() == MarketShelfState.Upgrade && Track())
            return;
        ShowPrice();
        if (isShow && !Lessons.IsOnRails() && !isFilling)
        {
            curwaitSec -= Clock.Delta;
            if (curwaitSec <= 0f)
                HideProgress();
        }
        PlaceAnchor();
    }

    /// <summary>Shows the progress of an upgrade. True when it is done, and the window is gone.</summary>
    private bool Track()
    {
        var left = shelf.shelfOffer!.upgradeEndTime - WQTime.CurrentUnix();
        if (left <= 1)
        {
            shelf.Upgrade();
            PlayDoneEffect();
            return true;
        }
        var whole = shelf.shelfConf!.upgradeTime;
        progress.Value = whole > 0 ? Math.Clamp(1f - left / (float)whole, 0f, 1f) : 1f;
        if (left != shownSeconds)
        {
            shownSeconds = left;
            ADParentArea.Show(left > VideoScreen.Seconds);
            time.Text = LocaleFormatter.formatDuration((int)left, reqHours: true);
        }
        speedUpCallback?.Invoke(progress.Value);
        return false;
    }

    private void ShowPrice()
    {
        if (!IsRunning)
            return;
        var price = PriceFor(EndTime - WQTime.CurrentUnix());
        if (price == upSpeedCost)
            return;
        upSpeedCost = price;
        cost.Text = $"{price}";
    }

    private void Pay(int price)
    {
        if (!InventoryHelper.Pay("key", price, "ShelfSpeedup"))
            return;
        var isUpgrade = shelf.ShelfState() == MarketShelfState.Upgrade;
        SuperMarketMgr.Instance.SaveConsumeLog(ConsumeType.Upspeed, price, 1, "key");
        GameCenter.SendPageTypeLog(2, "19", $"{(isUpgrade ? "货架升级加速花费" : "进货加速花费")}{price}现金", "");
        SuperMarketMgr.Instance.SpeedupByCash += price;
        if (isUpgrade)
            shelf.Upgrade();
        else
            shelf.RestockComplete();
        ShowUpgradeProgressEffect();
    }

    private IEnumerator Fill()
    {
        for (var done = progress.Value; done < 1f; done += Clock.Delta)
        {
            progress.Value = done;
            speedUpCallback?.Invoke(done);
            PlaceAnchor();
            yield return null;
        }
        speedUpCallback?.Invoke(1f);
        PlayDoneEffect();
    }

    private void PlaceAnchor()
    {
        if (anchor == null)
            return;
        anchor.Active = true;
        anchor.LocalPosition = anchor.LocalPosition with { X = (progress.Value - 0.5f) * progress.width };
    }
}
