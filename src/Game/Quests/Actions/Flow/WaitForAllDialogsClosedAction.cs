namespace Shopvane;

/// <summary>
/// Until nothing stands before the place, and nothing waits for its turn; for so many seconds, if it says how many. What the farm
/// teaches also waits until the player is there, and has celebrated the level that brings it.
/// </summary>
public class WaitForAllDialogsClosedAction(WQProtoAction data) : WQProtoActionController(data)
{
    private readonly float quietSeconds = GetFloat(data.param1);
    private double quietSince;

    /// <summary>Who waits for a quiet moment is going to speak of what can be seen in the market.</summary>
    private bool NeedsMarket => quietSeconds > 0f && Sequence.questID?.StartsWith("QST_FTUE_SuperMarket", StringComparison.Ordinal) == true;

    private static bool IsFarmQuiet => HUD.Instance.Alive()?.Owner.ActiveInHierarchy == true
        && CloudTransition.Instance?.IsPlaying != true
        && !OnTheFarm.IsLed
        && PlayerManager.ToCelebrate == 0;

    private static bool IsMarketQuiet =>
        MarketHud.showAllDoober && !Attention.IsScreenTaken && MarketHud.Instance.Alive()?.HasLevelNews != true;

    private bool IsQuiet =>
        WQUIManager.Instance?.AnyOpenDialogs() != true
        && DialogManager.Instance.Alive()?.AnyQueuedDialogs() != true
        && (!Sequence.IsFarmLesson || IsFarmQuiet)
        && (!NeedsMarket || IsMarketQuiet)
        && !Attention.AreHandsFull
        && !HighlightAvailableExpansions.AreVisitsBlocked();

    public override void Start()
    {
        _hasStarted = true;
        // Nobody waits again who began in a quiet moment.
        quietSince = Clock.Time - (Attention.IsQuiet ? quietSeconds : 0f);
        Update();
    }

    public override void Update()
    {
        if (!IsQuiet)
            quietSince = Clock.Time;
        _isComplete = IsQuiet && Clock.Time - quietSince >= quietSeconds;
    }
}
