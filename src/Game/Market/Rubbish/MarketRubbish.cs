namespace Shopvane;

/// <summary>A piece of litter. Sweeping it up counts for the player's goals, and there may be a reward in it.</summary>
public class MarketRubbish : Component
{
    private const float PopSeconds = 0.3f;

    /// <summary>The possible looks; one of them is shown.</summary>
    public SceneObject[] rubbishes = [];

    public RubbishToolCtrl rubbishTool;

    /// <summary>Passes drags on to the ground, so that the view can also be moved from here.</summary>
    public EventForwarder forwardEvents;

    [Runtime] public MarketWaypoint wayPoint;
    [Runtime] public float robotDir;

    /// <summary>Whether somebody is already sweeping it up.</summary>
    public bool sweep { get; private set; }

    public override void Start()
    {
        var shown = Rng.Pick(rubbishes);
        foreach (var look in rubbishes)
            look.Active = look == shown;
        forwardEvents.target = SuperMarket.Instance.Alive()?.Bg.Alive()?.Owner;
        MarketTools.TweenIn(Owner, Vector3.One, PopSeconds);
    }

    [Callable]
    public void OnClick()
    {
        if (!Begin())
            return;
        var broom = MarketTools.AddChild(rubbishTool, Owner.Parent!);
        broom.SetUp(Close);
    }

    public void SweepByRobot()
    {
        if (Begin())
            Close();
    }

    private bool Begin()
    {
        if (sweep)
            return false;
        sweep = true;
        WQEngineNotifications.RaiseDeed(DeedKind.LitterSwept);
        return true;
    }

    private void Close()
    {
        if (this == null)
            return;
        if (MarketExtraRewardsManager.Instance.Alive()?.GetExtraReward() is { } found)
            Give(found);
        SuperMarket.Instance.Alive()?.marketRubbishPool.Remove(this);
        Destroy(Owner);
    }

    private void Give(ExtraReward found)
    {
        var amount = DailyCoins.PayWell(found.itemKey, found.itemValue);
        switch (found.itemKey)
        {
            case "coin":
                InventoryHelper.Currency?.Add("coin", amount, "cleanRubbish");
                SuperMarket.PlaySound("jinbi", "Sounds/ZaziZazuSound/");
                break;
            case "market_prise":
                SuperMarketMgr.AddPrise(amount, excuteCallback: true);
                break;
            case "market_energy":
                SuperMarketMgr.AddEnergy(amount, excuteCallback: true);
                break;
            default:
                return;
        }
        FloatingReward.CreateFloatingRewardByItem(Owner.Position with { Z = -1f }, found.itemKey, amount, 0, "");
    }
}
