namespace Shopvane;

/// <summary>The book's first page: what can be collected, and what is nearly done, with one line for each deed.</summary>
public class BookNow : Component
{
    private const int MostLines = 6;

    /// <summary>Seconds after which an open page looks for what has become ready with time, such as the street's income.</summary>
    private const float LookAgain = 1f;

    /// <summary>Seconds after "Collect all" in which its rewards land. What they complete is collected with them.</summary>
    private const float LandingSeconds = 5f;

    /// <summary>The list. Its first child is the template of all lines.</summary>
    public Grid lines;

    public SceneObject collectAll, empty;

    /// <summary>The rewards that "Collect all" will bring, and those that it has brought.</summary>
    public GiftSum waiting, sum;

    /// <summary>Introduces the sum.</summary>
    public Label sumWord;

    private readonly List<DeedLine> fetched = [];
    private List<DeedLine> shown = [];

    /// <summary>How many lines "Collect all" was pressed for. Their rewards can complete others, which are then collected, too.</summary>
    private int asked;

    /// <summary>Set when the page must be filled again: a deed counts for some lines, and a reward just collected may have brought the next quest.</summary>
    private bool isOld;

    private double shownAt, landedAt;

    /// <summary>The coins that "Collect all" would bring; 0 while there is at most one reward.</summary>
    public static int CoinsReady => Gather().FindAll(static line => line.IsReady) is { Count: > 1 } ready
        ? ready.SelectMany(static line => line.Rewards).Where(static reward => reward.Item == InventoryHelper.SoftCurrency).Sum(static reward => reward.Amount)
        : 0;

    /// <summary>How many of the lines that the page shows can be collected.</summary>
    public static int CountReady() => Choose(Gather()).Count(static line => line.IsReady);

    public override void Start()
    {
        Show();
        WQEngineNotifications.UICloseDialog += OnDialogClosed;
        WQEngineNotifications.QuestVisible += OnQuestVisible;
        WQEngineNotifications.DeedDone += OnDeed;
        SignInEveryDay.SignAction += OnSigned;
        SocialNet.NewDay += OnNewDay;
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.UICloseDialog -= OnDialogClosed;
        WQEngineNotifications.QuestVisible -= OnQuestVisible;
        WQEngineNotifications.DeedDone -= OnDeed;
        SignInEveryDay.SignAction -= OnSigned;
        SocialNet.NewDay -= OnNewDay;
    }

    public override void Update()
    {
        if (isOld || Clock.RealTime - shownAt >= LookAgain)
            Show();
    }

    public void Show()
    {
        (isOld, shownAt) = (false, Clock.RealTime);
        if (Clock.RealTime < landedAt)
            Fetch();
        var all = Gather();
        // The button "Collect all" isn't among the lines, so they may move when it takes some away: what comes next begins with the nearest.
        if (Clock.RealTime < landedAt && shown.Exists(old => old.IsReady && !all.Exists(line => line.IsReady && line.Identity == old.Identity)))
            shown = [];
        shown = InPlace([.. Choose(all)], all);
        lines.Fill<DeedRow, DeedLine>(shown, (row, line) => row.Setup(line, isTaken: !all.Contains(line)));
        var ready = all.FindAll(static line => line.IsReady);
        collectAll.Active = ready.Count > 1;
        // The sum covers the button.
        if (collectAll.Active && Clock.RealTime >= landedAt)
            fetched.Clear();
        waiting.Show(ready.SelectMany(static line => line.Rewards));
        // What still waits for an answer hasn't been collected yet.
        sum.Show(fetched.Where(line => !ready.Exists(other => other.Identity == line.Identity)).SelectMany(static line => line.Rewards));
        sumWord.Text = VLoc.T("Dialogs", fetched.Count > asked ? "Hud_NextGoalsToo" : "Hud_AllYours") ?? "";
        empty.Active = shown.TrueForAll(static line => line.IsWish);
    }

    [Callable]
    public void OnCollectAll()
    {
        fetched.Clear();
        asked = Gather().Count(static line => line.IsReady);
        Fetch();
        WQEngineNotifications.RaiseSound("sndRewardRain");
        Show();
    }

    /// <summary>Collects all that a deed has earned, on all pages.</summary>
    /// <param name="key">The deed's key.</param>
    /// <param name="place">Where the rewards come out.</param>
    public static void Collect(string key, SceneObject place)
    {
        if (LineOf(key) is { IsReady: true } line)
            line.Collect(place);
    }

    /// <summary>The line of a deed; null when nothing is left to do for it.</summary>
    public static DeedLine? LineOf(string key) => Gather().Find(line => line.Key == key);

    /// <summary>All lines. A deed that counts on several pages becomes one line.</summary>
    internal static List<DeedLine> Gather() =>
    [
        .. HudEntry.All.Where(static page => page is { Deeds: not null, IsOpen: true, IsKnown: true })
            .DistinctBy(static page => page.Text)
            .OrderBy(static page => page.Group != HudGroup.Book)
            .SelectMany(static page => page.Deeds!().Select(deed => (page, deed)))
            .GroupBy(static found => found.deed.Key)
            .Select(static same => new DeedLine(same.Key, [.. same]))
            .OrderByDescending(static line => line.IsReady)
            .ThenByDescending(static line => line.IsReady ? line.Worth : 0).ThenByDescending(static line => line.Progress),
    ];

    /// <summary>
    /// Chooses the lines to show. The player's wish leads them, as it gives all others an aim; while it is far, it comes last. One story is
    /// always among them, right behind what can be collected. The golden vane's comes first, as it leads through the first days.
    /// </summary>
    private static IEnumerable<DeedLine> Choose(List<DeedLine> all)
    {
        var story = all.Find(static line => line.IsOfVane) ?? all.Find(static line => line.IsStory);
        var chosen = all.FindAll(line => line.IsWish || line == story);
        chosen.AddRange(all.Except(chosen).Take(MostLines - chosen.Count));
        return chosen.OrderBy(static line => line.IsFar).ThenByDescending(static line => line.IsWish)
            .ThenByDescending(static line => line.IsReady).ThenByDescending(line => line == story);
    }

    /// <summary>
    /// Keeps the lines in place while the player looks: the next one replaces what was collected. Without a next one, the old line stays. What is still to do
    /// only makes room for a reward, and not for a deed that customers have brought nearer to its goal.
    /// </summary>
    private List<DeedLine> InPlace(List<DeedLine> chosen, List<DeedLine> all)
    {
        var news = new Queue<DeedLine>(chosen.Where(line => !shown.Exists(old => old.Key == line.Key)));
        var kept = shown.ConvertAll(old => chosen.Find(line => line.Key == old.Key)
            ?? (news.TryPeek(out var next) && next.IsReady ? null : all.Find(line => line.Identity == old.Identity))
            ?? (news.TryDequeue(out next) ? next : old));
        return [.. kept, .. news.Take(chosen.Count - kept.Count)];
    }

    /// <summary>Collects everything, and then what that has completed, until nothing new comes. A line that stays ready is only tried once.</summary>
    private void Fetch()
    {
        // Some rewards come in a window of their own, and land after that.
        if (WQUIManager.Instance?.TopWindow != Get<WQDialog>())
        {
            landedAt = Clock.RealTime + LandingSeconds;
            return;
        }
        var rows = lines.Owner.GetAllInChildren<DeedRow>();
        while (Gather().FindAll(line => line.IsReady && !fetched.Exists(old => old.Identity == line.Identity)) is { Count: > 0 } ready)
        {
            landedAt = Clock.RealTime + LandingSeconds;
            fetched.AddRange(ready);
            foreach (var (place, line) in ready.Index())
                line.Collect((rows.Find(row => row.Line.Key == line.Key) ?? rows[place % rows.Count]).rewards.Owner);
            // In the middle of the screen, so many rewards would hide each other, and the list.
            foreach (var gift in SceneObject.FindAll<MyDoober>())
                gift.isInList = true;
            // The sum tells their amounts, which would lie over one another, or across a window that one of them opens.
            foreach (var prize in SceneObject.FindAll<WQDoober>().Where(static prize => prize.inMarketHud))
                (prize.FlyText, prize.PauseTime) = (false, 0f);
        }
    }

    private void OnQuestVisible(string quest, bool isVisible) => isOld = true;

    private void OnDeed(DeedKind kind, int amount, long which) => isOld = true;

    private void OnSigned(bool isSigned) => isOld = true;

    private void OnNewDay() => isOld = true;

    private void OnDialogClosed(string dialog)
    {
        if (this != null && Owner.ActiveInHierarchy)
            Show();
    }
}
