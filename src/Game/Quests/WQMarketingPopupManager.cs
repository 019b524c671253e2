namespace Shopvane;

/// <summary>Shows news in the book, and leads the player to what it is about. The design data decides what comes, and when.</summary>
public class WQMarketingPopupManager : Component
{
    /// <summary>Set this to let all pop-ups come again.</summary>
    public bool Restart;

    /// <summary>How often the player has seen this news.</summary>
    public static int GetMarketingSeen(string id) => InventoryHelper.GetFlag("seen_" + id);

    public static void SetMarketingSeen(string id) => InventoryHelper.Flags?.Add("seen_" + id, 1, "Flag");

    public static IEnumerable<Deed> Deeds() => WQProtoDatabase.All<ProtoMarketingPopup>().Where(static news => news.eligible())
        .Select(static news => new Deed(news.id!, "notice", news.GetMarketingTitle() ?? "", 0, 1) { Lead = () => Follow(news) });

    public override void Start() => WQEngineNotifications.GameDidLoad += AddSpecialEvents;

    public override void OnDestroy() => WQEngineNotifications.GameDidLoad -= AddSpecialEvents;

    public override void FixedUpdate()
    {
        if (!Restart)
            return;
        Restart = false;
        WQSpecialEventManager.Instance?.Restart();
        AddSpecialEvents();
    }

    public void AddSpecialEvents()
    {
        if (OnlineGiftDialog.IsWaiting)
            WQSpecialEventManager.Instance?.Add(
                nameof(OnlineGiftDialog), WQSpecialEventPriority.MARKETING, static () => WQUIManager.Instance?.OpenCustomDialog<OnlineGiftDialog>());
    }

    [ProtoExpressionMethodTableSetup]
    internal static void ProtoExpressionInit() => ProtoExpression.RegisterFunction("marketingSeen", "'marketing_id'", static args =>
    {
        ProtoExpression.CheckArgCount("marketingSeen", args, "marketingId");
        return GetMarketingSeen((string)args[0]!);
    });

    private static void Follow(ProtoMarketingPopup news)
    {
        SetMarketingSeen(news.id!);
        news.DoEvent();
    }
}
