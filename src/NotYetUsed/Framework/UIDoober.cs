/*
 * Moves a reward from where it was earned to its counter and credits it on arrival. Create places
 * the object and fills in its fields, which must be set before Start looks up the item by name.
 * Start then calls Owe, and with or without a flight the way ends in OnTransitionComplete, which
 * credits the reward and removes the object.
 */
namespace Shopvane;

/// <summary>A reward that hops aside within a window and then flies to its counter.</summary>
public class UIDoober : RewardPickup
{
    private const float HopSeconds = 0.5f;
    private const float FlightSeconds = 0.5f;
    private const float HopReach = 100f;

    public string resourceName = "";
    public int resourceAmount;

    /// <summary>Where the reward flies to, in the window's own world.</summary>
    public Vector3 targetPosition;

    /// <summary>Why the player gets it, as the inventories are told with every step.</summary>
    public string reason = "";

    protected override string Item => resourceName;

    protected override int Count => resourceAmount;

    protected override int Place => 0;

    protected override string DepartureReason => "dooberStart:" + reason;

    protected override string ArrivalReason => "dooberComplete:" + reason;

    protected override string CreditReason => reason;

    public static void Create(string resource, int amount, Vector3 position, string reason)
    {
        var ui = WQUIManager.Instance!;
        var doober = new SceneObject("UIDoober", ui.Owner) { Position = position }.Add<UIDoober>();
        (doober.resourceName, doober.resourceAmount, doober.reason) = (resource, amount, reason);
        doober.targetPosition = doober.FindDestination(ui.CurrentHud, ui.CurrentMarketHud) with { Z = 1f };
    }

    public override void Start()
    {
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(resourceName) is not { } record)
        {
            /// <summary>
            /// An unknown item leaves before Owe, so nothing is owed or credited for it.
            /// </summary>
            Remove();
            return;
        }
        Owe(immediately: false);
        // Without an icon there is nothing to fly, so the reward is credited at once instead of
        // being lost.
        if (ShowIcon(record.icon, null, hasStandardSize: true, Vector3.Zero))
            BeginTransition();
        else
            OnTransitionComplete();
    }

    private void BeginTransition()
    {
        // With a start at X = 200 and aside = -40, the hop ends at X = 160 and at its first
        // height, having risen by 100 in the first 0.25 s and fallen in the next.
        var (start, aside) = (Owner.LocalPosition, Rng.Range(-HopReach, HopReach));
        var way = new Sequence(Owner);
        way.Insert(0f, Tween.X(Owner, start.X + aside, HopSeconds).With(Ease.OutQuad));
        way.Insert(0f, Tween.Y(Owner, start.Y + HopReach, HopSeconds / 2f).With(Ease.OutCubic));
        way.Insert(HopSeconds / 2f, Tween.Y(Owner, start.Y, HopSeconds / 2f).With(Ease.InCubic));
        // Begins when the hop ends, at 0.5 s, and lands at 1 s. It moves in world space because
        // the target is a world position, while the hop is local.
        way.Insert(HopSeconds, Tween.WorldY(Owner, targetPosition.Y, FlightSeconds).With(Ease.InQuad));
        way.Insert(HopSeconds, Tween.WorldX(Owner, targetPosition.X, FlightSeconds).With(Ease.OutCubic));
        way.Then(OnTransitionComplete);
    }

    private void OnTransitionComplete()
    {
        Credit();
        Remove();
    }
}
