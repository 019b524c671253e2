namespace Shopvane;

/// <summary>
/// The player's money at the valley's bank: a little for each day of play, and something at a few levels. Moving the clock alone brings nothing, as
/// there have to be minutes of play between two payments and, while the game runs, real hours.
/// </summary>
public sealed class PocketMoney : SavedComponent
{
    private const double SecondsBetweenPayments = 6 * 3600;

    private static readonly PerRun<OrderedMap> Rule = new(static () =>
        Assets.Load<TextAsset>("config/pocket-money") is { } rule ? Json.ReadMap(rule.Text) ?? [] : []);

    private int lastDay, level;
    private float played;
    private double nextTime;

    public static PocketMoney? Instance { get; private set; }

    /// <summary>The player's money in whole coins.</summary>
    public int Held { get; private set; } = Value("start");

    public static int ADay => Value("day");

    /// <summary>How long the player has to play for the money of a day.</summary>
    public static int MinutesOfPlay => Value("minutesOfPlay");

    private static int Today => (int)(WQTime.getServerTime().Date - DateTime.UnixEpoch).TotalDays;

    /// <summary>Whether the player can afford something. Nothing else is offered.</summary>
    public static bool CanPay(int payPoint) => Instance?.Held >= PayConstant.InPlayMoney(payPoint);

    public override void Attached() => Instance = this;

    public override void Update()
    {
        played += Clock.UnscaledDelta;
        if (WQGameManager.VisitMode || played < MinutesOfPlay * 60f || Today == lastDay || Clock.RealTime < nextTime)
            return;
        (played, lastDay, nextTime) = (0f, Today, Clock.RealTime + SecondsBetweenPayments);
        var sum = ADay;
        for (var now = WQLevelManager.CurLevel; level < now;)
            sum += SavedValue.Read(Rule.Value.GetValueOrDefault("atLevel") as OrderedMap ?? [], $"{++level}", 0);
        PayIn(sum);
        Attention.WhenFree(() => ToasterHelper.ShowInfoToaster(GameText.Of("pay_pocket_day", PayConstant.Words(sum))));
    }

    /// <summary>Adds money, as far as there is room for it.</summary>
    public void PayIn(int sum)
    {
        Held = Math.Max(Held, Math.Min(Held + sum, Value("most")));
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Returns the money for a purchase that failed, even if there is no room for it.</summary>
    public void PayBack(int sum)
    {
        Held += sum;
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Takes the whole price, or nothing if there isn't enough.</summary>
    public bool Take(int price)
    {
        if (price > Held)
            return false;
        Held -= price;
        WQGameManager.RequestSaveUserBlob();
        return true;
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
