namespace Shopvane;

public partial class HUD
{
    /// <summary>The first and the last level at which an idle player gets a hint.</summary>
    private const int HintLevel = 4, LastHintLevel = 7;

    private const float IdleSeconds = 10f;

    /// <summary>Seconds since the player last earned experience or got a hint.</summary>
    [Runtime] public float timecount;

    private int last_exp;

    /// <summary>Shows or hides the arrow that points to the quests.</summary>
    public static void SetTaskArrow(bool vis)
    {
        if (vis)
            ArrowQuestIcon.instance.Alive()?.StartArrow();
        else
            ArrowQuestIcon.instance.Alive()?.ExitArrow();
    }

    private void PrepareQuestArrow() => last_exp = InventoryHelper.CountOf("xp");

    /// <summary>Points to the quests when the player hasn't earned experience for a while, and may want to know what to do.</summary>
    private void PointToQuests()
    {
        // One arrow at a time.
        if (Lessons.IsFTUEActive() || BouncyArrow.IsAttached())
        {
            SetTaskArrow(false);
            timecount = 0f;
            return;
        }
        if (WQGameManager.VisitMode || WQLevelManager.CurLevel < HintLevel)
            return;
        if (WQLevelManager.CurLevel > LastHintLevel)
        {
            SetTaskArrow(false);
            return;
        }
        if (InventoryHelper.CountOf("xp") is var xp && xp != last_exp)
        {
            SetTaskArrow(false);
            (timecount, last_exp) = (0f, xp);
        }
        timecount += Clock.Delta;
        if (timecount <= IdleSeconds)
            return;
        if (ArrowQuestIcon.instance.Alive() is { } sign && sign.CanArrow() && OnceADay.Take(nameof(ArrowQuestIcon)))
            sign.StartNotify();
        else if (!FTUENotifDialog.IsShown)
            SetTaskArrow(true);
        timecount = 0f;
    }
}
