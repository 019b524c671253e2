namespace Shopvane;

/// <summary>
/// The tongue behind the quest button. It stays out with one quest, the one at hand, until that is done and collected. News of another quest only takes its
/// place before the player has begun: the tongue rolls in first, and out again with another mark. The next size of the market is told once, as soon as the
/// player can pay for it.
/// </summary>
public class QuestDoinker : Component
{
    private const float OutSeconds = 0.35f;
    private const float InSeconds = 0.25f;

    /// <summary>How much of the tongue lies between the button's middle and an arrow beside it.</summary>
    private const float HintRoom = 30f;

    /// <summary>How long news of another quest stays out, and the least time between two. What comes meanwhile waits in the book.</summary>
    private const float ToldSeconds = 10f, PauseSeconds = 60f;

    /// <summary>How often the tongue looks for what has changed without an event, such as the end of a pause.</summary>
    private const float LookSeconds = 1f;

    /// <summary>How long a touch still counts after the tongue has gone in, as the player was aiming at it.</summary>
    private const float LateSeconds = 1.5f;

    /// <summary>The flag that holds the largest market of which the player has heard that it can be paid for.</summary>
    private const string HeardMarket = "MarketHeard";

    /// <summary>News that the player has had the time to read.</summary>
    private static readonly PerGame<HashSet<(string Quest, WQQuestEventType News)>> told = new(static () => []);

    /// <summary>The quest that the tongue told of last, on the farm or in the market.</summary>
    private static readonly PerGame<string?> latest = new(static () => null);

    private static readonly PerRun<double> quietUntil = new(static () => 0.0), seenAt = new(static () => double.NegativeInfinity);

    public SceneObject tongue;

    /// <summary>The part that takes touches.</summary>
    public SceneObject touch;

    /// <summary>How far the tongue stands behind the button when it is in.</summary>
    public float hidden = 330f;

    /// <summary>How far the tongue reaches when it is out.</summary>
    public float length = 318f;

    /// <summary>Holds the arrow for idle players, beside the button or at the tongue's end.</summary>
    public SceneObject hint;

    public SceneObject NewMark, DoneMark, ProgressMark;
    public Sprite picture;
    public Label title, line;
    public Slider bar;

    /// <summary>On the bar: how much of the task is done.</summary>
    public Label count;

    private bool _rolledOut, _rolledOutTarget, isUrgent;
    private WQQuestEventType _event = WQQuestEventType.NONE, _newEvent = WQQuestEventType.NONE;

    /// <summary>What the tongue tells of, now and next. News without a quest is the next size of the market.</summary>
    private ProtoQuest? quest, newQuest;
    private float shownSeconds;
    private double touchUntil, lookAt;

    /// <summary>Whether the tongue has news, or had just now. Lessons don't wait for what the player has had the time to read.</summary>
    public static bool IsSpeaking => Clock.RealTime - seenAt.Value < LateSeconds;

    /// <summary>Whether the tongue leads to a reward now.</summary>
    public bool HasReward => tongue.Active && _event == WQQuestEventType.COMPLETE;

    /// <summary>Whether the player has had the time to read what the tongue says.</summary>
    private bool IsRead => quest is null ? !IsMarketNew : told.Value.Contains((quest.id, _event));

    /// <summary>Whether the player can pay for the next size of the market, and hasn't heard of that yet.</summary>
    private static bool IsMarketNew => UpgradeMarket.Affordable is { level: var level } && InventoryHelper.GetFlag(HeardMarket) < level;

    /// <summary>Whether only a lesson has something to say, as also between two of the first ones.</summary>
    private static bool IsLesson => Lessons.IsOnRails() || !FTUEManager.IsFTUEComplete();

    /// <summary>Whether nobody would read news now: behind a window, during the opening film or in a lesson.</summary>
    private static bool IsOverlooked => Attention.IsCovered || IsLesson || LoadingScreen.IsThere;

    public override void Start()
    {
        WQEngineNotifications.QuestEvent += OnQuestEvent;
        WQEngineNotifications.QuestVisible += OnQuestVisible;
        RolledIn();
        ChooseNews();
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.QuestEvent -= OnQuestEvent;
        WQEngineNotifications.QuestVisible -= OnQuestVisible;
    }

    public override void Update()
    {
        hint.LocalPosition = new Vector3(tongue.Active ? Math.Max(0f, tongue.LocalPosition.X + length - HintRoom) : 0f, 0f, 0f);
        if (tongue.Active)
            touchUntil = Clock.RealTime + LateSeconds;
        if (tongue.Active && !IsRead && Clock.RealTime >= quietUntil.Value)
            seenAt.Value = Clock.RealTime;
        touch.Active = Clock.RealTime < touchUntil;
        var isReading = IsTold(_event) && _rolledOut && shownSeconds <= ToldSeconds && !IsOverlooked && !FadesAtRest.IsCarrying && Pointer.Hovered != touch;
        if (isReading && (shownSeconds += Clock.UnscaledDelta) > ToldSeconds)
        {
            Note();
            quietUntil.Value = Clock.RealTime + PauseSeconds;
            ChooseNews();
        }
        if (Clock.RealTime >= lookAt)
            ChooseNews();
        var isNews = IsTold(_newEvent);
        var isShown = IsTold(_event);
        if (_rolledOutTarget != (isShown && isNews && _event == _newEvent && quest == newQuest))
        {
            _rolledOutTarget = !_rolledOutTarget;
            _rolledOut = !_rolledOutTarget;
            tongue.Active = true;
            if (_rolledOutTarget && _event == WQQuestEventType.PROGRESS && !IsRead)
                WQEngineNotifications.RaiseSound("sndQuestStep");
            var roll = _rolledOutTarget ? Tween.X(tongue, 0f, OutSeconds).With(Ease.OutBack) : Tween.X(tongue, -hidden, InSeconds).With(Ease.InQuad);
            roll.InRealTime().Then(_rolledOutTarget ? RolledOut : RolledIn);
        }
        // What the player is doing is told at once, and a larger market before the coins go into goods. Everything else waits until the shelves are full.
        if (_rolledOutTarget || _rolledOut || Attention.IsOnShelfRound && !isUrgent || IsOverlooked)
            return;
        (_event, quest, shownSeconds) = (_newEvent, newQuest, 0f);
        if (!IsTold(_event))
            return;
        latest.Value = quest?.id ?? latest.Value;
        Pointer.NoteNews(touch);
        Write();
    }

    /// <summary>Opens the quest that the news is about.</summary>
    [Callable]
    public void OnNews()
    {
        ArrowQuestIcon.instance?.OnClick();
        if (quest is null && _event == WQQuestEventType.INTRO)
        {
            Note();
            ChooseNews();
            MarketWay.ToScreen("Build").Lead();
        }
        else if (WQQuestManager.Instance is { } quests && quest is not null)
        {
            QuestButton.Open(quests, quest);
        }
    }

    /// <summary>Remembers that the player has had the time to read this.</summary>
    private void Note()
    {
        if (quest is null)
            InventoryHelper.HighWaterFlag(HeardMarket, (int)SuperMarketMgr.Instance.marketLevel + 1);
        else
            told.Value.Add((quest.id, _event));
    }

    private void RolledOut() => _rolledOut |= _rolledOutTarget;

    private void RolledIn()
    {
        if (_rolledOutTarget)
            return;
        _rolledOut = false;
        tongue.Active = false;
        tongue.LocalPosition = tongue.LocalPosition with { X = -hidden };
    }

    private static bool IsTold(WQQuestEventType news) => news is WQQuestEventType.INTRO or WQQuestEventType.COMPLETE or WQQuestEventType.PROGRESS;

    /// <summary>The book collects quests without an event, and may have ended the one that this tells about.</summary>
    private void OnQuestVisible(string questId, bool isVisible)
    {
        if (!isVisible && questId == newQuest?.id)
            ChooseNews();
    }

    private void OnQuestEvent(string questId, WQQuestEventType eventType)
    {
        // A dialog has just told of the quest.
        if (eventType == WQQuestEventType.NONE)
            told.Value.Add((questId, WQQuestEventType.INTRO));
        ChooseNews();
    }

    /// <summary>
    /// Chooses what to tell: the quest at hand or, until the player has begun that, for a while that another is done, or that the newest has begun.
    /// </summary>
    private void ChooseNews()
    {
        if (WQQuestManager.Instance is not { } quests)
            return;
        lookAt = Clock.RealTime + LookSeconds;
        var all = quests.GetVisibleQuests();
        var events = quests.GetQuestEvents();
        var ofVane = QuestButton.StoryOfVane is { } story && QuestButton.CanGoOn(story) ? story : null;
        var atHand = AtHand(all.FindAll(QuestButton.CanGoOn), ofVane);
        var stays = atHand is not null && atHand.id == latest.Value && HasStarted(atHand);
        if (IsMarketNew && !IsLesson && !(stays && WQQuestManager.CheckQuest(atHand!)))
        {
            (_newEvent, newQuest, isUrgent) = (WQQuestEventType.INTRO, null, true);
            return;
        }
        var news = all.Find(quest => !IsHeard(quest) && (WQQuestManager.CheckQuest(quest) || quest == all[0] && HasBegun(quest, events)));
        // What the player has just finished is told at once, all other news with a pause between.
        var finished = all.Find(quest => !IsHeard(quest) && WQQuestManager.CheckQuest(quest) && HasProgressed(quest));
        var isPause = Clock.RealTime < quietUntil.Value || atHand is not null && !IsHeard(atHand);
        newQuest = IsLesson ? null : stays ? atHand : finished ?? (isPause ? atHand : news ?? atHand);
        _newEvent = newQuest is null ? WQQuestEventType.NONE : StateOf(newQuest);
        isUrgent = newQuest is not null && HasProgressed(newQuest);
        if (_newEvent == _event && quest == newQuest && quest is not null)
            Write();

        bool HasProgressed(ProtoQuest quest) => events.GetValueOrDefault(quest.id, WQQuestEventType.NONE) == WQQuestEventType.PROGRESS;
    }

    /// <summary>
    /// The reward that the tongue leads to, the quest that the player follows, or the one that the tongue tells of if the player has begun it. Else news of the
    /// golden vane, a reward that waits, the golden vane, or the oldest quest.
    /// </summary>
    private static ProtoQuest? AtHand(List<ProtoQuest> open, ProtoQuest? ofVane) =>
        open.Find(static quest => quest.id == latest.Value && WQQuestManager.CheckQuest(quest))
        ?? open.Find(static quest => quest.id == QuestHelp.Followed)
        ?? open.Find(static quest => quest.id == latest.Value && HasStarted(quest))
        ?? open.Find(quest => quest == ofVane && !IsHeard(quest))
        ?? open.Find(WQQuestManager.CheckQuest) ?? ofVane ?? open.LastOrDefault();

    private static bool IsHeard(ProtoQuest quest) => told.Value.Contains((quest.id, StateOf(quest)));

    /// <summary>Whether a quest has begun since the game started, and the player hasn't looked at it yet.</summary>
    private static bool HasBegun(ProtoQuest quest, Dictionary<string, WQQuestEventType> events) =>
        events.GetValueOrDefault(quest.id, WQQuestEventType.NONE) == WQQuestEventType.ACTIVE
        && WQAlertManager.Instance.Alive()?.AlertExistsForIdAndCategory(quest.id, WQQuestManager.NEW_QUEST_ALERT_CATEGORY) == true;

    /// <summary>Whether the player has done something for a quest, or all of it. What somebody had before doesn't show that he cares for it.</summary>
    private static bool HasStarted(ProtoQuest quest) =>
        WQQuestManager.CheckQuest(quest) || quest.tasks.Any(static task => task is { history: false, runtimeProgress: > 0 });

    private static WQQuestEventType StateOf(ProtoQuest quest) =>
        WQQuestManager.CheckQuest(quest) ? WQQuestEventType.COMPLETE
        : QuestButton.NextTask(quest) is { amount: > 1, runtimeProgress: > 0 } ? WQQuestEventType.PROGRESS
        : WQQuestEventType.INTRO;

    private void Write()
    {
        if (quest is null)
        {
            (NewMark.Active, DoneMark.Active, ProgressMark.Active, bar.Owner.Active) = (true, false, false, false);
            picture.SetSpriteToFit(UpgradeMarket.Affordable?.icon);
            title.Text = VLoc.T("Dialogs", "Hud_BiggerHall") ?? "";
            line.Text = VLoc.T("Dialogs", "Hud_CanBuild") ?? "";
            return;
        }
        var task = QuestButton.NextTask(quest);
        var what = task?.GetQuestTaskDescription(Array.IndexOf(quest.tasks, task) + 1);
        var progress = task?.amount > 1 ? VLoc.T2("Dialogs", "QuestDialog_Progress", "progress", task.runtimeProgress, "total", task.amount) ?? "" : "";
        NewMark.Active = _event == WQQuestEventType.INTRO && !IsRead;
        DoneMark.Active = _event == WQQuestEventType.COMPLETE;
        ProgressMark.Active = bar.Owner.Active = _event == WQQuestEventType.PROGRESS;
        picture.SetSpriteToFit(task?.icon);
        title.Text = (_event == WQQuestEventType.PROGRESS ? what : null) ?? quest.GetQuestName() ?? "";
        line.Text = _event switch
        {
            WQQuestEventType.COMPLETE => VLoc.T("Dialogs", "QuestButton_Collect") ?? "",
            WQQuestEventType.INTRO when progress.Length > 0 => $"{what} · {progress}",
            WQQuestEventType.INTRO when task is not null => QuestButton.TextOf(quest, task) ?? "",
            _ => "",
        };
        if (task != null)
            bar.Value = task.amount == 0 ? 1f : (float)task.runtimeProgress / task.amount;
        count.Text = progress;
    }
}
