namespace Shopvane;

/// <summary>
/// Closes an event for this year. What is left of it turns into coins, what was earned but not collected is handed out, and players
/// who missed the prize can buy it for one more day.
/// </summary>
public class EndOfEventMOTD : EventCard
{
    public Label buttonLabel, coinsLabel, lastChanceOrCongratsLabel;

    /// <summary>Only shown if something is left.</summary>
    public SceneObject coins;

    private string? prize;
    private int sellPrice;
    private bool isWon, isSeen;

    private bool IsGranted => WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(prize) is { isGranted: true };

    public override void Awake() => WQEngineNotifications.PanelSnapped += OnPanelSnapped;

    public override void OnDestroy() => WQEngineNotifications.PanelSnapped -= OnPanelSnapped;

    public override void Start()
    {
        base.Start();
        if (Event?.GetLastPhase() is not { } last)
        {
            MotdMainDialog?.DismissCardNow(this);
            return;
        }
        prize = last.rewardId;
        isWon = Array.TrueForAll(Event.Phases, static phase => phase.IsEarned()) && Event.PrizeOf(last).Key == last.rewardId;
        sellPrice = WQEventManager.GetEventInventoryCleanupPrice(Event);
        coins.Show(sellPrice > 0);
        coinsLabel.Text = LocaleFormatter.formatNumber(sellPrice);
        Write();
        if (isSeen)
            CleanUp();
    }

    public override void OnClick()
    {
        // Its button can also be pressed while another card is in the middle.
        CleanUp();
        ClosePanel();
        if (!IsGranted && (isWon || !(Event?.GetLastChanceBuyTimeLeft() > 0)))
            return;
        // The news may lie over the book, and the store would wait until that is closed.
        WQUIManager.Instance?.CloseAllDialogs(immediately: false);
        Market.OpenDialog(prize!);
    }

    /// <summary>The first card is in the middle even before its Start.</summary>
    private void OnPanelSnapped(SceneObject panel, SceneObject item)
    {
        if (item != Owner)
            return;
        isSeen = true;
        if (Event != null)
            CleanUp();
    }

    /// <summary>Ends the event for the player. Only called once the player sees the card.</summary>
    private void CleanUp()
    {
        if (Event is not { isCleanedUp: false } over)
            return;
        // Nobody loses a prize because the event ended overnight.
        var earned = WQEventManager.Instance!.TakeEarned(over);
        foreach (var (id, amount) in earned)
            Prizes.Give(id, amount, "EventEnd", coins.Position);
        if (!isWon && Prize.IsForFarm(prize!))
            WQEventManager.Instance.StartLastChanceBuyTime(over.id);
        WQEventManager.CleanUpEvent(over);
        if (sellPrice > 0)
            Prizes.Give(InventoryHelper.SoftCurrency, sellPrice, "EventEnd", coins.Position);
        Write();
        if (earned.Count > 0)
        {
            var prizes = earned.GroupBy(static one => one.Key).Select(static same => Prize.TextOf(same.Key, same.Sum(static one => one.Value)));
            lastChanceOrCongratsLabel.Text = VLoc.T2("Dialogs", "Event_MOTD_End_Won", "prizes", string.Join(" + ", prizes)) ?? "";
        }
        GiveActivationDialog.KeepFrom(text.Text);
    }

    private void Write()
    {
        var waits = IsGranted;
        lastChanceOrCongratsLabel.Text = VLoc.T("Dialogs", isWon ? "Event_MOTD_End_Congratulations" : "Event_MOTD_End_LastChance") ?? "";
        text.Text = VLoc.T("Dialogs", Event!.id + (waits ? "_MOTD_End_ClaimItem" : isWon ? "_MOTD_End_ItemWon" : "_MOTD_End_BuyItem")) ?? "";
        buttonLabel.Text = VLoc.T("Dialogs", waits || !isWon ? "Event_MOTD_End_GoToStore" : "Event_MOTD_End_Thanks") ?? "";
    }
}
