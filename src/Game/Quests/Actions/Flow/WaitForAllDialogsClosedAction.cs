namespace Shopvane;

/// <summary>
/// Waits until no dialog is open or queued, and with param1 until that has lasted as many seconds.
/// Lessons of the farm also wait until the player is there and has celebrated a new level.
/// </summary>
public class WaitForAllDialogsClosedAction(WQProtoAction data) : WQProtoActionController(data)
{
    private readonly float quietSeconds = GetFloat(data.param1);
    private double quietSince;

    /// <summary>A lesson of the market that waits for quiet seconds speaks of something in the market, which must be in view.</summary>
    private bool NeedsMarket => quietSeconds > 0f && Sequence.questID?.StartsWith("QST_FTUE_SuperMarket", StringComparison.Ordinal) == true;

    private static bool IsFarmQuiet => HUD.Instance.Alive()?.Owner.ActiveInHierarchy == true
        && !WQGameManager.VisitMode
        && !CloudTransition.IsSeen
        && !OnTheFarm.IsLed
        && PlayerManager.ToCelebrate == 0;

    private static bool IsMarketQuiet =>
        MarketHud.showAllDoober && !Attention.IsScreenTaken && !Attention.IsOnShelfRound && !QuestDoinker.IsSpeaking
        && MarketHud.Instance.Alive()?.HasLevelNews != true;

    /// <summary>
    /// Whether a notice would be seen at once. Behind another it would have to wait, perhaps until the player is in the market.
    /// Lessons that need no quiet seconds speak in a window.
    /// </summary>
    private bool HasRoomForNotice => quietSeconds == 0f || WQToaster.ActiveToaster == null;

    private bool IsQuiet =>
        WQUIManager.Instance?.AnyOpenDialogs() != true
        && DialogManager.Instance.Alive()?.AnyQueuedDialogs() != true
        && (!Sequence.IsFarmLesson || IsFarmQuiet && HasRoomForNotice)
        && (!NeedsMarket || IsMarketQuiet)
        && !Attention.AreHandsFull
        && !HighlightAvailableExpansions.AreVisitsBlocked();

    public override void Start()
    {
        _hasStarted = true;
        ForcedQuestFlowState.AllowWindows();
        // If it is quiet already, there is nothing to wait for.
        quietSince = Clock.Time - (Attention.IsPlayerIdle ? quietSeconds : 0f);
        Update();
    }

    public override void Update()
    {
        if (!IsQuiet)
            quietSince = Clock.Time;
        _isComplete = IsQuiet && Clock.Time - quietSince >= quietSeconds;
    }
}
