namespace Shopvane;

/// <summary>The salesman dances, and pays. A player who leaves without taking the reward finds it at his bridge later.</summary>
public class TrollMerchantCollectDialog : Component
{
    private const float DanceSeconds = 0.5f, DanceTurn = 6f;

    public SceneObject? dancer;
    /// <summary>The goods in his suitcase.</summary>
    public HandedGoods? packed;

    public SceneObject[] rewardIcons = [];
    public Label[] RewardLabels = [];

    private ProtoTrollMerchantOrder? order;
    private Func<bool>? collect;

    /// <param name="collect">Called when the player takes the reward. False when it was taken before.</param>
    public void Setup(ProtoTrollMerchantOrder completed, Func<bool> collect)
    {
        (order, this.collect) = (completed, collect);
        foreach (var (label, amount) in RewardLabels.Zip(completed.reward!.Values))
            label.Text = LocaleFormatter.formatNumber(amount, "number");
        packed.Alive()?.Lay([.. completed.cost!.Keys]);
        WQEngineNotifications.RaiseSound("sndTrollCelebrate");
    }

    public override void Update()
    {
        if (dancer != null)
            dancer.LocalEuler = new Vector3(0f, 0f, DanceTurn * (float)Math.Sin(Clock.RealTime * Math.Tau / DanceSeconds));
    }

    /// <summary>Pays only here, and only once: a player in a hurry may have opened this dialog twice.</summary>
    [Callable]
    public void OnTake()
    {
        if (collect?.Invoke() == true)
            foreach (var (i, (item, amount)) in order!.reward!.Index())
                Prizes.Give(item, amount, "Salesman", rewardIcons[i].Position);
        WQUIManager.CloseDialog(Owner);
    }
}
