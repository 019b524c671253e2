namespace Shopvane;

/// <summary>
/// The tongue behind the quest button. It rolls out with the most urgent news of all quests; for other news it rolls in first, and out
/// again with another mark. While a reward waits, it stays out, and only makes room for other news. Before all quests, it tells once that the
/// player can pay for the next size of the market.
/// </summary>
public class QuestDoinker : Component
{
    private const float OutSeconds = 0.35f;
    private const float InSeconds = 0.25f;

    /// <summary>How much of the tongue lies between the button's middle and an arrow beside it.</summary>
    private const float HintRoom = 30f;

    /// <summary>How long news stays out, and how long the tongue then stays in at least. What comes meanwhile waits in the book.</summary>
    private const float ToldSeconds = 10f, PauseSeconds = 60f;

    /// <summary>How long a touch still counts after the tongue has gone in, as the player was aiming at it.</summary>
    private const float LateSeconds = 1.5f;

    /// <summary>Begins the flag of each quest that the player has heard of.</summary>
    private const string Heard = "QuestHeard_";

    /// <summary>The flag that holds the largest market of which the player has heard that it can be paid for.</summary>
    private const string HeardMarket = "MarketHeard";

    /// <summary>News that the player has had the time to read.</summary>
    private static readonly PerGame<HashSet<(string Quest, WQQuestEventType News)>> told = new(static () => []);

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

    private bool _rolledOut, _rolledOutTarget;
    private WQQuestEventType _event = WQQuestEventType.NONE, _newEvent = WQQuestEventType.NONE;
    private ProtoQuest? quest, newQuest;
    private float shownSeconds;
    private double touchUntil;

    /// <summary>Whether the news is the next size of the market. It has no quest.</summary>
    private bool isMarket;

    /// <summary>Whether the tongue has news, or had just now. Lessons don't wait for a reward that the player leaves there.</summary>
    public static bool IsSpeaking => Clock.RealTime - seenAt.Value < LateSeconds;

    /// <summary>Whether the news is a piece of the golden vane, or a market that can be paid for. It is told without waiting for the pause to end.</summary>
    private bool IsFind => isMarket
        || _newEvent == WQQuestEventType.COMPLETE && newQuest!.rewards.Any(static reward => QuestButton.IsPieceOfVane(reward.item));

    /// <summary>Whether the quest that was announced last has begun. The player should see at once how much is left.</summary>
    private bool IsFirstStep => (_event, _newEvent) == (WQQuestEventType.INTRO, WQQuestEventType.PROGRESS) && quest == newQuest;

    /// <summary>Whether the player can pay for the next size of the market, and hasn't heard of that yet.</summary>
    private static bool IsMarketNew => UpgradeMarket.Affordable is { level: var level } && InventoryHelper.GetFlag(HeardMarket) < level;

    /// <summary>Whether nobody would read news now: behind a window, during the opening film, in a lesson or between two of the first ones.</summary>
    private static bool IsOverlooked => Attention.IsCovered || Lessons.IsOnRails() || !FTUEManager.IsFTUEComplete() || LoadingScreen.IsThere;

    public override void Start()
    {
        WQEngineNotifications.QuestEvent += OnQuestEvent;
        WQEngineNotifications.QuestVisible += OnQuestVisible;
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
        RolledIn();
        ChooseNews();
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.QuestEvent -= OnQuestEvent;
        WQEngineNotifications.QuestVisible -= OnQuestVisible;
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
    }

    public override void Update()
    {
        hint.LocalPosition = new Vector3(tongue.Active ? Math.Max(0f, tongue.LocalPosition.X + length - HintRoom) : 0f, 0f, 0f);
        if (tongue.Active)
            touchUntil = Clock.RealTime + LateSeconds;
        if (tongue.Active && shownSeconds <= ToldSeconds)
            seenAt.Value = Clock.RealTime;
        touch.Active = Clock.RealTime < touchUntil;
        var isNews = IsTold(_newEvent);
        var isShown = IsTold(_event);
        var isRead = isShown && _rolledOut && !IsOverlooked && !FadesAtRest.IsCarrying && Pointer.Hovered != touch;
        if (isRead && (shownSeconds += Clock.UnscaledDelta) > ToldSeconds)
        {
            Note(quest?.id, _event);
            if (_event != WQQuestEventType.COMPLETE)
            {
                quietUntil.Value = Clock.RealTime + PauseSeconds;
                Dismiss();
                ChooseReward();
            }
        }
        if (_rolledOutTarget != (isShown && isNews && _event == _newEvent && quest == newQuest))
        {
            _rolledOutTarget = !_rolledOutTarget;
            _rolledOut = !_rolledOutTarget;
            tongue.Active = true;
            if (_rolledOutTarget && _event == WQQuestEventType.PROGRESS)
                WQEngineNotifications.RaiseSound("sndQuestStep");
            var roll = _rolledOutTarget ? Tween.X(tongue, 0f, OutSeconds).With(Ease.OutBack) : Tween.X(tongue, -hidden, InSeconds).With(Ease.InQuad);
            roll.InRealTime().Then(_rolledOutTarget ? RolledOut : RolledIn);
        }
        // What the player is doing is told at once. Everything else waits until the shelves are full.
        var isPause = Clock.RealTime < quietUntil.Value || _newEvent != WQQuestEventType.PROGRESS && Attention.IsOnShelfRound;
        if (_rolledOutTarget || _rolledOut || isPause && !IsFind && !IsFirstStep || IsOverlooked)
            return;
        // The sign of the other place may have told it meanwhile.
        if (_newEvent == WQQuestEventType.INTRO && (newQuest is null ? !IsMarketNew : told.Value.Contains((newQuest.id, _newEvent))))
            ChooseNews();
        (_event, quest, shownSeconds) = (_newEvent, newQuest, 0f);
        if (IsTold(_event))
            Write();
    }

    /// <summary>Drops the news, and the tongue goes in.</summary>
    [Callable]
    public void Dismiss() => (_newEvent, newQuest, isMarket) = (WQQuestEventType.NONE, null, false);

    /// <summary>Opens the quest that the news is about.</summary>
    [Callable]
    public void OnNews()
    {
        ArrowQuestIcon.instance?.OnClick();
        if (quest is null && _event == WQQuestEventType.INTRO)
        {
            Note(null, _event);
            ChooseNews();
            MarketWay.ToScreen("Build").Lead();
        }
        else if (WQQuestManager.Instance is { } quests && quest is not null)
            QuestButton.Open(quests, quest);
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

    private void OnResourceChanged(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (isMarket != IsMarketNew)
            ChooseNews();
    }

    private void OnQuestEvent(string questId, WQQuestEventType eventType)
    {
        // A dialog has just told of the quest.
        if (eventType == WQQuestEventType.NONE)
            Note(questId, WQQuestEventType.INTRO);
        ChooseNews();
    }

    private void ChooseNews()
    {
        if (WQQuestManager.Instance is not { } quests)
            return;
        Dismiss();
        isMarket = IsMarketNew;
        if (isMarket)
        {
            _newEvent = WQQuestEventType.INTRO;
            return;
        }
        var events = quests.GetQuestEvents();
        var ofVane = QuestButton.StoryOfVane;
        foreach (var candidate in quests.GetVisibleQuests().OrderByDescending(quest => quest == ofVane))
        {
            var news = NewsOf(candidate, events, candidate == ofVane);
            if (news < _newEvent && (news == WQQuestEventType.PROGRESS || !told.Value.Contains((candidate.id, news))))
                (_newEvent, newQuest) = (news, candidate);
            // The golden vane leads through the game, so no other story is announced before its own.
            if (candidate == ofVane && _newEvent is WQQuestEventType.INTRO or WQQuestEventType.COMPLETE)
                break;
        }
        if (!IsTold(_newEvent))
            ChooseReward();
        if (_event is not (WQQuestEventType.INTRO or WQQuestEventType.PROGRESS) || _newEvent != _event || quest != newQuest)
            return;
        if (_event == WQQuestEventType.PROGRESS)
            shownSeconds = 0f;
        Write();
    }

    /// <summary>Without news, the tongue tells of a reward that still waits.</summary>
    private void ChooseReward()
    {
        if (WQQuestManager.Instance?.GetVisibleQuests().Find(WQQuestManager.CheckQuest) is { } done)
            (_newEvent, newQuest) = (WQQuestEventType.COMPLETE, done);
    }

    /// <summary>Remembers that the player has had the time to read this. A new quest is told of only once, however often the game starts.</summary>
    /// <param name="questId">Null for the market.</param>
    private static void Note(string? questId, WQQuestEventType news)
    {
        if (questId is null)
        {
            InventoryHelper.HighWaterFlag(HeardMarket, (int)SuperMarketMgr.Instance.marketLevel + 1);
            return;
        }
        told.Value.Add((questId, news));
        if (news == WQQuestEventType.INTRO)
            InventoryHelper.SetFlag(Heard + questId, 1);
    }

    /// <summary>
    /// What is new about a quest: that it is done, that the player hasn't heard of it yet, or else its latest event. The golden vane's story is news at
    /// each start of the game, unless it waits for goods that the salesman wants and the player doesn't have.
    /// </summary>
    private static WQQuestEventType NewsOf(ProtoQuest quest, Dictionary<string, WQQuestEventType> events, bool isOfVane)
    {
        if (WQQuestManager.CheckQuest(quest))
            return WQQuestEventType.COMPLETE;
        var isUnheard = InventoryHelper.GetFlag(Heard + quest.id) == 0
            && WQAlertManager.Instance.Alive()?.AlertExistsForIdAndCategory(quest.id, WQQuestManager.NEW_QUEST_ALERT_CATEGORY) == true;
        var canGoOn = QuestButton.NextTask(quest) is not { type: QuestTaskType.TrollMerchant } || TrollMerchantBehavior.CanTrade;
        var isNew = !told.Value.Contains((quest.id, WQQuestEventType.INTRO)) && (isUnheard || isOfVane && canGoOn);
        return isNew ? WQQuestEventType.INTRO : events.GetValueOrDefault(quest.id, WQQuestEventType.NONE);
    }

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
        NewMark.Active = _event == WQQuestEventType.INTRO;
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
