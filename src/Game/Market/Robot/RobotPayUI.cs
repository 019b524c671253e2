namespace Shopvane;

/// <summary>The window in which the player rents the robot for gems. The first time, it is free for a few minutes.</summary>
public class RobotPayUI : Component
{
    private const string Lesson = "QST_FTUE_SuperMarket_Robot";
    private const int SecondsAnHour = 3600;
    private const int FreeSeconds = MarketConst.RobotFreeTime * 60;

    /// <summary>How long the window stays after the payment, before it makes way for the robot at work.</summary>
    private const float ThanksSeconds = 1.2f;

    public BuyRobotDetail[] BuyDetails = [];

    /// <summary>One option for each of <see cref="BuyDetails"/>.</summary>
    public RobotOption[] options = [];

    /// <summary>Shown while the robot can be rented for gems, and while it works.</summary>
    public SceneObject checklist, timeRemain;

    /// <summary>Tells how long the robot stays for free.</summary>
    public SceneObject trial;
    public Label trialTime;

    public SceneObject buyButton;
    public Sprite iconCash;
    public Label lblPrice, lblTimeRemain;

    private BuyRobotDetail buyRobotDetail;
    private bool isFree;

    /// <summary>Whether the free first time is still to come. It stays on offer until the player has used it.</summary>
    private static bool IsFirstTry => Lessons.IsOnRails() || SuperMarketMgr.Instance.RobotEndTime == 0;

    public static bool AlreadyBuy => SuperMarketMgr.Instance.RobotAlreadyBuy;

    public override void Start()
    {
        SuperMarket.Teach(Lesson);
        trialTime.Text = WQTime.SecondsAsFormattedString(FreeSeconds);
        for (var i = 0; i < options.Length; i++)
        {
            var detail = BuyDetails[i];
            options[i].time.Text = WQTime.SecondsAsFormattedString(detail.hours * SecondsAnHour);
            options[i].box.OnChanged += isOn => Choose(isOn, detail);
        }
        // Preselects the longest time, which is the cheapest per day.
        buyRobotDetail = BuyDetails[^1];
        options[^1].box.IsOn = true;
        updateMsg();
        MarketNotifications.BuyRobot += updateMsg;
        MarketNotifications.RobotExpire += updateMsg;
    }

    public override void Update()
    {
        if (isFree != IsFirstTry)
            updateMsg();
        if (AlreadyBuy)
            lblTimeRemain.Text = WQTime.SecondsAsFormattedString((int)(SuperMarketMgr.Instance.RobotEndTime - WQTime.CurrentUnix()));
    }

    public override void OnDestroy()
    {
        MarketNotifications.BuyRobot -= updateMsg;
        MarketNotifications.RobotExpire -= updateMsg;
    }

    [Callable]
    public void OnBuy()
    {
        if (AlreadyBuy)
            return;
        if (IsFirstTry)
        {
            Rent(FreeSeconds);
            return;
        }
        // The player may not have noticed that the dearest option is chosen from the start.
        var chosen = buyRobotDetail;
        LargeSum.Ask("key", chosen.cost, () =>
        {
            if (this == null || AlreadyBuy || !InventoryHelper.Pay("key", chosen.cost, "buyRobot"))
                return;
            Rent(chosen.hours * SecondsAnHour);
            GameCenter.SendPageTypeLog(2, "20", $"rob购买:{chosen.hours}小时", "");
        });
    }

    private void Rent(int seconds)
    {
        SuperMarketMgr.Instance.RentRobot(seconds);
        WQSoundManager.Instance?.PlaySoundEvent("starNpcUpgrade");
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        Get<WQDialog>()!.Invoke(nameof(WQDialog.Close), ThanksSeconds);
    }

    private void Choose(bool isOn, BuyRobotDetail detail)
    {
        if (!isOn)
            return;
        buyRobotDetail = detail;
        updateMsg();
    }

    private void updateMsg()
    {
        isFree = IsFirstTry;
        checklist.Active = !AlreadyBuy && !isFree;
        trial.Active = !AlreadyBuy && isFree;
        buyButton.Active = !AlreadyBuy;
        timeRemain.Active = AlreadyBuy;
        iconCash.Owner.Active = !isFree;
        if (isFree)
            lblPrice.Text = GameText.Of("VRobotFree");
        else
            PriceTag.Show(iconCash, lblPrice, "key", buyRobotDetail.cost);
    }
}
