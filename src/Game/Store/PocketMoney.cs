namespace Shopvane;

/// <summary>
/// What the valley's bank keeps for the player: a little for each day with play, and something at a few levels. A moved clock alone brings
/// nothing: between two payments lie minutes of play, and real hours as long as the game runs.
/// </summary>
public sealed class PocketMoney : SavedComponent
{
    /// <summary>Seconds between two payments of one run.</summary>
    private const double Pause = 6 * 3600;

    private static readonly PerRun<OrderedMap> Rule = new(static () =>
        Assets.Load<TextAsset>("config/pocket-money") is { } rule ? Json.ReadMap(rule.Text) ?? [] : []);

    private int lastDay, level;
    private float played;
    private double nextTime;

    public static PocketMoney? Instance { get; private set; }

    /// <summary>In whole coins, as the player reads it.</summary>
    public int Held { get; private set; } = Value("start");

    public static int ADay => Value("day");

    /// <summary>Nobody is offered what he can't pay.</summary>
    public static bool CanPay(int payPoint) => Instance?.Held >= PayConstant.InPlayMoney(payPoint);

    private static int Today => (int)(WQTime.getServerTime().Date - DateTime.UnixEpoch).TotalDays;

    public override void Attached() => Instance = this;

    public override void Update()
    {
        if (WQGameManager.VisitMode)
            return;
        played += Clock.UnscaledDelta;
        if (played < Value("minutesOfPlay") * 60f || Today == lastDay || Clock.RealTime < nextTime)
            return;
        (played, lastDay, nextTime) = (0f, Today, Clock.RealTime + Pause);
        var sum = ADay;
        for (var now = WQLevelManager.CurLevel; level < now;)
            sum += SavedValue.Read(Rule.Value.GetValueOrDefault("atLevel") as OrderedMap ?? [], $"{++level}", 0);
        PayIn(sum);
        ToasterHelper.ShowInfoToaster(GameText.Of("pay_pocket_day", PayConstant.Words(sum)));
    }

    /// <summary>A full purse takes no more.</summary>
    public void PayIn(int sum)
    {
        Held = Math.Max(Held, Math.Min(Held + sum, Value("most")));
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Nothing was bought for it after all, so it has room whatever came in meanwhile.</summary>
    public void PayBack(int sum)
    {
        Held += sum;
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Takes all of it or nothing.</summary>
    public bool Take(int price)
    {
        if (price > Held)
            return false;
        Held -= price;
        WQGameManager.RequestSaveUserBlob();
        return true;
    }

    /// <summary>A friend's purse is none of the player's.</summary>
    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        if (!WQGameManager.VisitMode)
            base.RestoreFromBlobData(membersAndValues);
    }

    protected override void Exchange(SavedFields fields)
    {
        Held = fields.Value("held", Held, Value("start"));
        lastDay = fields.Value("day", lastDay);
        level = fields.Value("level", level);
        played = fields.Value("played", played);
    }

    private static int Value(string name) => SavedValue.Read(Rule.Value, name, 0);
}
