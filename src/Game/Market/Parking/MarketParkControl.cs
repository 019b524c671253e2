namespace Shopvane;

/// <summary>A bay of the car park: closed, free, or with a car in it.</summary>
public class MarketParkControl : Component
{
    private ParkOwner parkOwner;
    private bool isShown;

    public SceneObject Lock, Idle;

    /// <summary>Shown on a closed bay: its price if it can be opened now, or else the size of the market that it needs.</summary>
    public SceneObject Next, Later;

    public Sprite iconCost;
    public Label lblCost, lblCondition;

    /// <summary>Shows how much more cars earn in this bay while it is free.</summary>
    public SceneObject Bonus;
    public Label lblAdd;

    /// <summary>Invites the player to park in a friend's free bay.</summary>
    public SceneObject invitation;

    public MarketCarParking CarPrefab;
    public MarketParkUnlockPanel parkUnlockPanel;

    /// <summary>The car that stands here or is on its way.</summary>
    [Runtime] public MarketCarParking? CarObj;

    [Runtime] public Park m_park;

    private static bool IsDecorating => SuperMarket.Instance.Alive()?.curDecorateMode == DecorateMode.Decorate;

    private bool CanUnlock =>
        ParkSystemManager.Instance.PrevParkUnlock(m_park.id) && SuperMarketMgr.Instance.mMarketLevel >= (MarketLevel)m_park.parkConf!.upgradeMarketLevel;

    /// <summary>Whether the player may park here: each friend has room for only one of the player's cars.</summary>
    private bool MayPark => parkOwner == ParkOwner.Self || !ParkSystemServerManager.Instance!.AlreadyPark(ParkSystemManager.SelfUid, m_park.parkUid);

    public void SetUp(Park park, ParkOwner owner)
    {
        (m_park, parkOwner) = (park, owner);
        Lock.Active = !park.isUnlock;
        Idle.Active = park.IsFree && MayPark;
        invitation.Active = owner == ParkOwner.Friend;
        if (!park.isUnlock)
            ShowLock();
        else if (park.IsFree)
            ShowBonus(ParkUpGradeMsg.Percent(park.parkConf!.earnAdd));
        ShowCar();
        isShown = true;
    }

    [Callable]
    public void OnUnlockPark()
    {
        if (IsDecorating || !IsOpen())
            return;
        MarketNotifications.RaiseClickNewOperation();
        if (parkOwner != ParkOwner.Self)
            MarketTools.Notice("ParkLockTips");
        else if (!ParkSystemManager.Instance.PrevParkUnlock(m_park.id))
            MarketTools.Notice("VParkUnlockTip_1");
        else if (!CanUnlock)
            MarketTools.ShowMarketToaster(GameText.Of("VParkUnlockTip_2", m_park.parkConf!.upgradeMarketLevel), 1.5f);
        else
            MarketTools.AddChild(parkUnlockPanel, Owner).SetUp(m_park);
    }

    [Callable]
    public void OnPark()
    {
        if (IsDecorating || !IsOpen())
            return;
        MarketNotifications.RaiseClickNewOperation();
        if (parkOwner == ParkOwner.Self)
            WQUIManager.Instance?.OpenCustomDialog<MarketParkUpGradePanel>()?.SetUp(m_park);
        else
            WQUIManager.Instance?.OpenCustomDialog<MarketCarsIdlePanel>()?.SetUp(m_park);
    }

    private static bool IsOpen()
    {
        if (!MarketConst.ParkSysUnlock)
            MarketTools.TellWhenItOpens("Cars");
        return MarketConst.ParkSysUnlock;
    }

    private void ShowLock()
    {
        var isOwn = parkOwner == ParkOwner.Self;
        var isNext = isOwn && CanUnlock;
        Next.Active = isNext;
        Later.Active = !isNext;
        if (isNext)
            PriceTag.Show(iconCost, lblCost, m_park.parkConf!.upgradeCurrency.key, m_park.parkConf.upgradeCurrency.amount);
        else
            lblCondition.Text = $"{m_park.parkConf!.upgradeMarketLevel}";
        lblCondition.Owner.Parent!.Active = isOwn;
    }

    private void ShowBonus(int percent)
    {
        Bonus.Active = percent > 0;
        lblAdd.Text = $"+{percent}%";
    }

    /// <summary>Shows the car in this bay. While the player looks on, cars drive in and out.</summary>
    private void ShowCar()
    {
        if (CarObj != null && !(m_park.carId > 0 && CarObj.Shows(m_park)))
        {
            CarObj.DriveOff();
            CarObj = null;
        }
        if (CarObj != null || m_park.car == null)
            return;
        CarObj = MarketTools.AddChild(CarPrefab, Owner.Parent!);
        CarObj.SetUp(m_park, parkOwner, Owner.LocalPosition);
        if (isShown)
            CarObj.DriveIn();
    }
}
