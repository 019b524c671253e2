namespace Shopvane;

/// <summary>Something harvested or crafted: it jumps out of its place and falls into the building that stores it, or flies to its counter.</summary>
public sealed class HarvestDoober : RewardPickup
{
    private const float JumpSeconds = 0.5f, JumpHeight = 100f, JumpGrowth = 1.5f;
    private const float FallSeconds = 0.75f;
    private const float IconSize = 40f;

    /// <summary>Start and end of the way, in the world of the HUD.</summary>
    public Vector3 spawnerPosition, targetPosition;

    public string resourceName = "";
    public int amount;

    /// <summary>The object that gets the picture; if null, the pickup itself does.</summary>
    public SceneObject? dooberContainer;

    /// <summary>Reported by the inventories with every change.</summary>
    public string reason = "";

    public bool EnableDooberSize = true;

    protected override string Item => resourceName;

    protected override int Count => amount;

    protected override int Place => 0;

    protected override string DepartureReason => "harvestDooberStart:" + reason;

    protected override string ArrivalReason => "harvestDooberComplete:" + reason;

    protected override string CreditReason => reason;

    /// <param name="resourceName">The id of the item.</param>
    /// <param name="amount">How many there are.</param>
    /// <param name="startPosition">The start of the way, in the world of the HUD.</param>
    /// <param name="reason">Reported by the inventories with every change.</param>
    public static HarvestDoober? Create(string resourceName, int amount, Vector3 startPosition, string reason)
    {
        if (WQUIManager.Instance is not { } ui)
            return null;
        var element = ui.CreateUIElement(HarvestDooberHelper.Instance?.template);
        var doober = element.GetOrAdd<HarvestDoober>();
        (doober.resourceName, doober.amount, doober.reason) = (resourceName, amount, reason);
        doober.spawnerPosition = startPosition with { Z = -0.1f };
        element.Position = doober.spawnerPosition;
        doober.targetPosition = doober.FindDestination(ui.CurrentHud) with { Z = 1f };
        return doober;
    }

    /// <summary>Makes one that starts at a place in the farm's world.</summary>
    public static HarvestDoober? CreateForWorldPosition(string resourceName, int amount, Vector3 worldPosition, string reason) =>
        Create(resourceName, amount, UIHelper.WorldToUIPoint(worldPosition), reason);

    public override void Start()
    {
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(resourceName) is not { } record)
        {
            Remove();
            return;
        }
        Owe(immediately: false);
        if (ShowIcon(record.icon, null, hasStandardSize: false, Vector3.Zero, dooberContainer))
            Leap();
        else
            Arrive();
    }

    private void Leap()
    {
        if (EnableDooberSize)
            Icon.FitInto(IconSize);
        var way = new Sequence(Owner);
        way.Insert(0f, Tween.Y(Owner, Owner.LocalPosition.Y + JumpHeight, JumpSeconds).With(Ease.InOutElastic));
        way.Insert(0f, Tween.Scale(Owner, Owner.LocalScale * JumpGrowth, JumpSeconds));
        way.Insert(JumpSeconds, Tween.WorldY(Owner, targetPosition.Y, FallSeconds).With(Ease.InExpo));
        way.Insert(JumpSeconds, Tween.WorldX(Owner, targetPosition.X, FallSeconds).With(Ease.InExpo));
        way.Then(Arrive);
    }

    private void Arrive()
    {
        Credit();
        Remove();
    }
}
