namespace Shopvane;

/// <summary>
/// Runs scripted actions one after another. A non-blocking action lets the next one begin beside it.
/// At most one action ends in each of the two passes of a frame, so that every step can be seen.
/// </summary>
public class WQActionSequence
{
    private static readonly PerRun<Dictionary<string, Type>> Types = new(static () =>
    {
        var types = new Dictionary<string, Type>();
        foreach (var type in ProtoActionHelper.GetActionTypes())
            types.TryAdd(type.Name, type);
        return types;
    });

    private readonly WQProtoAction[] _datas;
    private bool wasEnded;

    /// <summary>Creates all actions at once. A record with an unknown class is left out.</summary>
    public WQActionSequence(WQProtoAction[] records, string? questId = null)
    {
        (_datas, questID) = (records, questId);
        foreach (var record in records)
            if (CreateActionController(record) is { } action)
            {
                action.Sequence = this;
                Actions.Add(action);
            }
    }

    /// <summary>The quest that the actions belong to, if any.</summary>
    public string? questID { get; }

    /// <summary>
    /// Whether this is a lesson of the farm: "FTUE_…", or "QST_FTUE_Rangeland_…" for the small animals. All other "QST_FTUE_…" belong to the shop.
    /// </summary>
    public bool IsFarmLesson => questID is { } id
        && (id.StartsWith("FTUE_", StringComparison.Ordinal) || id.StartsWith("QST_FTUE_Rangeland", StringComparison.Ordinal));

    /// <summary>Whether the player has left the farm, and what this lesson speaks of.</summary>
    public bool IsLeft => IsFarmLesson && (OnTheFarm.IsFar || WQGameManager.VisitMode);

    public List<WQProtoActionController> Actions { get; } = [];

    /// <summary>The action that began last.</summary>
    public WQProtoActionController? cur_Action { get; private set; }

    /// <summary>For how many seconds the actions have been running. The time that the player spends in the game's menu doesn't count.</summary>
    public double Age { get; private set; }

    /// <summary>How many actions are still to come, including the running one.</summary>
    public int Remaining => Actions.SkipWhile(static action => action.IsComplete()).Count();

    public static WQProtoActionController? CreateActionController(WQProtoAction record)
    {
        if (Types.Value.TryGetValue(record.actionType ?? "", out var type))
            return (WQProtoActionController)Activator.CreateInstance(type, record)!;
        Log.Error($"There is no scripted action {record.actionType}");
        return null;
    }

    public bool IsComplete() => Actions.TrueForAll(static action => action.IsComplete());

    public void ForceComplete()
    {
        // An action may end its own quest, and with it this sequence. Then no other action may begin.
        wasEnded = true;
        foreach (var action in Actions)
            if (!action.IsComplete())
            {
                action.Finish();
                action.ForceComplete();
            }
    }

    /// <summary>Begins again with the first action, after a failure.</summary>
    public void Restart()
    {
        foreach (var action in Actions)
            if (action.IsComplete())
                action.Restart();
        wasEnded = false;
        if (WQActionManager.Instance is not { } manager || manager.HasActiveSequence(this))
            Start();
        else
            manager.Execute(_datas);
    }

    public void Start() => StartNextActions(0);

    public void Update()
    {
        Age += Clock.Delta;
        UpdateInternal(late: false);
    }

    public void LateUpdate() => UpdateInternal(late: true);

    /// <summary>Starts actions up to the first one that blocks or can't begin yet.</summary>
    private void StartNextActions(int from)
    {
        for (var i = from; i < Actions.Count && !wasEnded; i++)
        {
            var action = Actions[i];
            action.HasStarted = true;
            Run(action, static a => a.Start());
            cur_Action = action;
            if (!action.HasStarted || action.Blocking)
                return;
        }
    }

    private void UpdateInternal(bool late)
    {
        for (var i = 0; i < Actions.Count && !wasEnded; i++)
        {
            var action = Actions[i];
            if (action.HasFinished)
                continue;
            if (!action.HasStarted)
            {
                StartNextActions(i);
                return;
            }
            Run(action, late ? static a => a.LateUpdate() : static a => a.Update());
            if (!action.IsComplete())
            {
                if (action.Blocking)
                    return;
                continue;
            }
            action.Finish();
            if (action.Blocking)
                StartNextActions(i + 1);
            return;
        }
    }

    /// <summary>An action that throws is ended, so that it can't hold up the player for ever.</summary>
    private void Run(WQProtoActionController action, Action<WQProtoActionController> step)
    {
        try
        {
            step(action);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"The scripted action {action.Data.actionType} of {questID ?? "no quest"}");
            action.HasStarted = true;
            action.ForceComplete();
        }
    }
}
