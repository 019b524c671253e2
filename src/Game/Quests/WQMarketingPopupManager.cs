namespace Shopvane;

/// <summary>Tells the player about something new, once he has arrived and the game is quiet, and leads there. The design data decides about what, and when.</summary>
public class WQMarketingPopupManager : Component
{
    /// <summary>Raised, it lets all of them come again.</summary>
    public bool Restart;

    private IEnumerable<ProtoMarketingPopup> _marketingPopups = [];

    /// <summary>How often the player has seen one.</summary>
    public static int GetMarketingSeen(string id) => InventoryHelper.GetFlag("seen_" + id);

    public static void SetMarketingSeen(string id) => InventoryHelper.Flags?.Add("seen_" + id, 1, "Flag");

    public override void Start()
    {
        _marketingPopups = WQProtoDatabase.All<ProtoMarketingPopup>();
        WQEngineNotifications.GameDidLoad += AddSpecialEvents;
    }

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
            WQSpecialEventManager.Instance?.Add(nameof(OnlineGiftDialog), WQSpecialEventPriority.MARKETING, static () => WQUIManager.Instance?.OpenCustomDialog<OnlineGiftDialog>());
        var rank = 0;
        var start = Clock.RealTime;
        foreach (var popup in _marketingPopups)
        {
            if (popup.retry || popup.eligible())
                WQSpecialEventManager.Instance?.Add(
                    popup.id, WQSpecialEventPriority.MARKETING, rank,
                    () => popup.eligible() && IsWelcome() ? WQSpecialEventDoubleCheckResult.VALID : WQSpecialEventDoubleCheckResult.INVALID_RETRY,
                    () => Show(popup));
            rank--;
        }

        // Who comes home to empty shelves has something else to do.
        bool IsWelcome() => Clock.RealTime - start >= Attention.SecondsBeforeOffers && SuperMarket.Instance is not { HasGoods: false };
    }

    [ProtoExpressionMethodTableSetup]
    internal static void ProtoExpressionInit() => ProtoExpression.RegisterFunction("marketingSeen", "'marketing_id'", static args =>
    {
        ProtoExpression.CheckArgCount("marketingSeen", args, "marketingId");
        return GetMarketingSeen((string)args[0]!);
    });

    private static void Show(ProtoMarketingPopup popup)
    {
        SetMarketingSeen(popup.id);
        var dialog = WQGenericDialog.Open(VLoc.T("Dialogs", "Hud_News"), popup.GetMarketingBody(), popup.GetMarketingActionText(), () =>
        {
            // Whoever follows one is not disturbed by the next.
            WQSpecialEventManager.Instance?.StopPriority(WQSpecialEventPriority.MARKETING);
            popup.DoEvent();
        }, static () => { });
        if (dialog is null)
            return;
        dialog.ShowPicture("notice");
        dialog.ShowCloseButton = true;
        dialog.SetCloseCallback(dialog.Close);
    }
}
