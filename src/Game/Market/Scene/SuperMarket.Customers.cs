using QXFamily;

namespace Shopvane;

/// <summary>How many customers there are, and where they come from.</summary>
public partial class SuperMarket
{
    private const int CustomersPerSelection = 100;
    private const float EnsureTargetSeconds = MarketConst.ensureTargetBuyIntervalTime;

    private static readonly PerRun<float> EnsureTargetRemain = new(() => EnsureTargetSeconds);
    private static bool shouldEnsureTarget;

    private readonly List<MarketNpcBuyer> buyersPool = [];
    private readonly List<MarketWaypoint> bornPoints = [];
    private int normal_npc_num, burst_npc_num;
    private int prevShelfGroupIndex = -1;

    /// <summary>All customers, whether they are on a visit or waiting for the next one.</summary>
    public IReadOnlyList<MarketNpcBuyer> Buyers => buyersPool;

    /// <summary>The number of visits so far.</summary>
    public int BuyerIndex { get; private set; }

    /// <summary>The kinds of shelf that the current hundred customers look for, in their order.</summary>
    public int[] ShelfKinds { get; private set; } = [];

    /// <summary>Whether the next customer asks for goods that no shelf holds, so that the player learns what is missing.</summary>
    public static bool ShouldEnsureTarget
    {
        get => shouldEnsureTarget;
        set
        {
            shouldEnsureTarget = value;
            if (!value)
                EnsureTargetRemain.Value = EnsureTargetSeconds;
        }
    }

    /// <summary>Counts a visit. After every hundred visits, customers look for the kinds of shelves in a different order.</summary>
    public void CountVisit()
    {
        BuyerIndex++;
        if (prevShelfGroupIndex == (BuyerIndex - 1) / CustomersPerSelection)
            return;
        var orders = MarketConfManager.instance!.marketShelfSelects;
        if (orders.Count == 0)
            return;
        ShelfKinds = Array.ConvertAll((Rng.Pick(orders).arrShelfKind ?? "").Split(','), XMLNode.ToInt);
        prevShelfGroupIndex++;
    }

    /// <summary>A place where a customer can appear: on the street, or at a house that is built.</summary>
    public MarketWaypoint GetBornPoint()
    {
        bornPoints.Clear();
        bornPoints.AddRange(BornPos);
        AddBuiltHouses();
        return Rng.Pick(bornPoints);
    }

    public MarketWaypoint GetBornPointOnlyHouse()
    {
        bornPoints.Clear();
        AddBuiltHouses();
        return bornPoints.Count > 0 ? Rng.Pick(bornPoints) : GetBornPoint();
    }

    /// <summary>A customer who waits for the next visit; null when all are under way.</summary>
    public MarketNpcBuyer? TryGetOneBuyer()
    {
        foreach (var one in buyersPool)
            if (!one.Owner.Active)
                return one;
        return null;
    }

    /// <summary>Makes a character from its template and puts it among the others who walk in the market.</summary>
    public T GenNpc<T>(T template) where T : Component
    {
        var made = MarketTools.AddChild(template, PathMgr.Huojia);
        made.Owner.LocalScale = Vector3.One;
        return made;
    }

    /// <summary>Brings the very first customer, for the lesson about customers.</summary>
    public void IntroduceBuyer()
    {
        if (buyersPool.Count == 0)
            AddBuyer();
    }

    /// <summary>Adds a customer, whose visit is about to begin.</summary>
    public MarketNpcBuyer AddBuyer()
    {
        var made = GenNpc(buyer);
        buyersPool.Add(made);
        return made;
    }

    private void AddBuiltHouses()
    {
        if (MarketHousesManager.Instance == null)
            return;
        foreach (var house in MarketHousesManager.Instance.MarketHouses)
            if (house.HouseData is { level: > 0 } && house.wayPoint != null)
                bornPoints.Add(house.wayPoint);
    }

    private IEnumerator StartAllLogic()
    {
        while (MarketHud.isVisitMode || isLessonDue || Lessons.IsOnRails())
            yield return null;
        SetTargets(MarketConst.AddNum);
        yield return null;
        MarketHudTween.RaiseTween(HUDTweenType.disperse);
        FamilyNetTip.Close();
        foreach (var shelf in shelfList)
            shelf.RefreshUpgradeOrRestokTime();
        ResumeRushHour();
        GenNpcImmediately();
        StartRoutine(GenNpcBuyerRandomly());
        StartRoutine(ensureTargetBuy());
        StartRoutine(FinishGoods());
        if (Pedestrian != null)
            StartRoutine(DisPlayPedestrians(Pedestrian));
        RobotLoad();
        if (rubbish != null)
            StartRoutine(DisplayRubbish(rubbish));
        if (truckPrefab.Length > 0 && TruckParent != null && truckpath.Length > 0)
            StartRoutine(DisPlayTruck());
        else
            QxLog.Error("没有小车车！！");
        SendMarketPriseToServer();
    }

    private IEnumerator StartAllLogic_Others()
    {
        normal_npc_num = 15;
        burst_npc_num = 20;
        yield return null;
        StartRoutine(GenNpcBuyerRandomly());
        LeaveLitterForGuests();
    }

    /// <summary>Continues a rush hour whose time isn't over yet.</summary>
    private void ResumeRushHour()
    {
        var model = SuperMarketMgr.Instance;
        if (model.mBurstEndTime <= 0)
            return;
        model.mBurstEndTime = WQTime.EndOfWait(model.mBurstEndTime, RushSeconds);
        model.mBurstRemainTime = model.mBurstEndTime - WQTime.CurrentUnix();
        if (model.mBurstRemainTime > 0f)
            ChangeMode(MarketMode.Burst, autoChange: true, MarketSkillManager.RateOf(SkillEffectType.Shuangshiyishijian));
        else
            // Otherwise, setting the clock back later would bring the rush hour again.
            model.mBurstEndTime = 0;
    }

    private static IEnumerator FinishGoods()
    {
        while (true)
        {
            SuperMarketMgr.FinishGoodsUpgrades();
            yield return Wait.Seconds(1f);
        }
    }

    /// <summary>Lets the first customers appear near the door instead of at the end of the street.</summary>
    private void GenNpcImmediately()
    {
        MarketConst.immediatelyGenNpcNum = Math.Min(MarketConst.immediatelyGenNpcNum, mode == MarketMode.Burst ? burst_npc_num : normal_npc_num);
        for (var i = 0; i < MarketConst.immediatelyGenNpcNum; i++)
        {
            var made = AddBuyer();
            var point = NearBornPos[i % NearBornPos.Count];
            made.currentPoint = made.BornPoint = point;
            made.Owner.Position = point.Owner.Position;
        }
    }

    private IEnumerator GenNpcBuyerRandomly()
    {
        while (true)
        {
            if (!isVisited)
                SetTargets(MarketConst.AddNum + MarketConst.House_AddNum);
            var walking = isVisited ? MarketTools.NpcBuyerNumber_OthersMarket : MarketTools.NpcBuyerNumber_SelfMarket;
            if (walking < (mode == MarketMode.Burst ? burst_npc_num : normal_npc_num))
                LetOneCome();
            yield return Wait.Seconds(isVisited && mode == MarketMode.Burst ? Rng.Range(0.5f, 1f) : Rng.Range(2f, 4f));
        }
    }

    private void LetOneCome()
    {
        if (TryGetOneBuyer() is { } waiting)
        {
            waiting.PopOutPool();
            return;
        }
        var made = AddBuyer();
        if (isVisited)
        {
            made.InMarket_Self = false;
            made.CurMarket = this;
        }
    }

    /// <summary>Sets how many customers there should be. The more goods the shelves hold, the more people come.</summary>
    private void SetTargets(int more)
    {
        var goods = 0;
        foreach (var shelf in shelfList)
            goods += shelf.cur_GoodsOffer?.remainNum ?? 0;
        MarketConfManager.instance!.GetNoramlNpcNumByGoodsNum(goods, (int)SuperMarketMgr.Instance.marketLevel, out normal_npc_num, out burst_npc_num);
        normal_npc_num += more;
        burst_npc_num += more;
    }

    private static IEnumerator ensureTargetBuy()
    {
        while (true)
        {
            if (!shouldEnsureTarget)
            {
                EnsureTargetRemain.Value -= Clock.Delta;
                if (EnsureTargetRemain.Value <= 0f)
                    ShouldEnsureTarget = true;
            }
            yield return null;
        }
    }
}
