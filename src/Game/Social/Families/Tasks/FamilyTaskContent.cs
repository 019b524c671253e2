using System.Globalization;

namespace QXFamily;

/// <summary>What the family does together today. When all of it is done, boxes open.</summary>
public class FamilyTaskContent : Component
{
    private const string BoxesOpened = "task_reward_date_prev", FreeBoxTaken = "family_free_box";
    private const float FillSeconds = 1f;

    /// <summary>Called when the player has begun to open today's boxes.</summary>
    public static Action? openBoxCallback;

    public Grid grid;
    public Slider ProgressBar;
    public Label progress, hint;

    /// <summary>Shown at the box while it can be opened.</summary>
    public SceneObject animDummyVFX, fingerObj;

    private Tween? filling;
    private Vector3 place;

    /// <summary>Whether everything is done and today's free box waits.</summary>
    public static bool IsBoxReady => !IsFreeBoxTaken && CanOpenBoxes;

    /// <summary>Whether today's free box was opened in the book. The others can still be opened.</summary>
    public static bool IsFreeBoxTaken => OnceADay.IsTaken(FreeBoxTaken);

    private static bool CanOpenBoxes =>
        FamilyInfoMgr.Instance.mFamilyTask is { Count: > 0 } tasks && tasks.TrueForAll(static task => task.IsDone) && !AreOpened;

    /// <summary>Whether today's boxes were opened. As with <see cref="OnceADay"/>, a day in the future counts as today.</summary>
    private static bool AreOpened
    {
        get
        {
            if (string.CompareOrdinal(Prefs.GetString(BoxesOpened), Today) > 0)
                Prefs.SetString(BoxesOpened, Today);
            return Prefs.GetString(BoxesOpened) == Today;
        }
    }

    /// <summary>Today's date with all its zeros: without them, January 11 and November 1 would be the same.</summary>
    internal static string Today => Clock.LocalNow.ToString("yyyyMMdd", CultureInfo.InvariantCulture);

    public override void Start()
    {
        place = grid.Owner.LocalPosition;
        FamilyInfoMgr.Instance.openTaskCallback += SetUp;
        openBoxCallback += ShowBox;
        SetUp(FamilyInfoMgr.Instance.mFamilyTask);
    }

    public override void OnDestroy()
    {
        FamilyInfoMgr.Instance.openTaskCallback -= SetUp;
        openBoxCallback -= ShowBox;
    }

    [Callable]
    public static void OpenBox()
    {
        if (!FamilyInfoMgr.Instance.mFamilyTask.TrueForAll(static task => task.IsDone))
            ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "FamilyBoxes_TooEarly") ?? "", 1.5f);
        else if (!CanOpenBoxes)
            MarketTools.Notice("boxes_once");
        else
            WQUIManager.Instance?.OpenCustomDialog<FamilyTaskBonusRewardsDialog>();
    }

    /// <summary>Ends a day's turn at the boxes, when the first one is opened: a player who leaves before that may come again.</summary>
    internal static void CountOpened(string day)
    {
        if (AreOpened)
            return;
        Prefs.SetString(BoxesOpened, day);
        openBoxCallback?.Invoke();
    }

    internal static void CountFree()
    {
        OnceADay.Take(FreeBoxTaken);
        openBoxCallback?.Invoke();
    }

    private void SetUp(IReadOnlyList<FamilyTask> tasks)
    {
        // One or two tasks are shown large, one below the other.
        var isShort = tasks.Count <= 2;
        grid.perLine = isShort ? 1 : 2;
        (grid.Owner.LocalPosition, grid.Owner.LocalScale) = isShort ? (new Vector3(0f, 50f, -1f), new Vector3(1.3f, 1.3f, 1f)) : (place, Vector3.One);
        grid.Fill<FamilyTaskItem, FamilyTask>(tasks, static (card, task) => card.SetUp(task));
        var (done, all) = (tasks.Sum(static task => task.currentNum), tasks.Sum(static task => task.sumNum));
        progress.Text = VLoc.T2("Dialogs", "Family_Together", "done", done, "all", all) ?? "";
        filling?.Kill();
        if (all > 0)
            filling = Tween.Value(() => ProgressBar.Value, value => ProgressBar.Value = value, (float)done / all, FillSeconds, this);
        ShowBox();
    }

    private void ShowBox()
    {
        animDummyVFX.Active = fingerObj.Active = IsBoxReady;
        if (AreOpened)
        {
            hint.Text = GameText.Of("boxes_once");
            return;
        }
        var isSunday = Clock.LocalNow.DayOfWeek == DayOfWeek.Sunday;
        hint.Text = VLoc.T("Dialogs", CanOpenBoxes ? "Family_BoxesWait" : isSunday ? "Family_BoxesSunday" : "Family_BoxesLater") ?? "";
    }
}
