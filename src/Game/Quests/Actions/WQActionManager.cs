namespace Shopvane;

/// <summary>Runs the scripted actions of quests and lessons, from the moment when the world stands.</summary>
public class WQActionManager : Component
{
    private readonly List<WQActionSequence> _runningActionSequences = [];
    private readonly List<WQActionSequence> latePass = [];
    private bool _allEntitiesLoaded;

    public static WQActionManager? Instance { get; private set; }

    /// <summary>What waited for the world has begun.</summary>
    public static event Action? ActionsStarted;

    public bool IsIdle => _runningActionSequences.Count == 0;

    /// <summary>A lesson of the place where the player is has begun, or begins as soon as nothing stands before it.</summary>
    public bool IsTeachingHere
    {
        get
        {
            var isOnFarm = HUD.Instance.Alive()?.Owner.ActiveInHierarchy == true;
            return _runningActionSequences.Exists(lesson => lesson.questID?.Contains("FTUE_") == true && lesson.IsFarmLesson == isOnFarm);
        }
    }

    public static void RaiseActionsStarted() => ActionsStarted?.Invoke();

    public override void Attached()
    {
        if (GetType() == typeof(WQActionManager))
            Instance = this;
    }

    public override void Awake() => WQEntityChunkManager.LoadAddedEntitiesComplete += OnEntitiesLoaded;

    public override void OnDestroy() => WQEntityChunkManager.LoadAddedEntitiesComplete -= OnEntitiesLoaded;

    public override void Update()
    {
        if (!_allEntitiesLoaded || _runningActionSequences.Count == 0)
            return;
        // What begins meanwhile has its first pass at once.
        for (var i = 0; i < _runningActionSequences.Count; i++)
            _runningActionSequences[i].Update();
        RemoveComplete();
    }

    public override void LateUpdate()
    {
        if (!_allEntitiesLoaded || _runningActionSequences.Count == 0)
            return;
        latePass.AddRange(_runningActionSequences);
        foreach (var sequence in latePass)
            sequence.LateUpdate();
        latePass.Clear();
    }

    /// <summary>Null when there is nothing to do.</summary>
    public WQActionSequence? Execute(WQProtoAction[]? records, string? questId = null)
    {
        if (records is not { Length: > 0 })
            return null;
        var sequence = new WQActionSequence(records, questId);
        if (_allEntitiesLoaded)
            sequence.Start();
        _runningActionSequences.Add(sequence);
        return sequence;
    }

    /// <summary>Ends it early: each of its actions takes down what it had set up.</summary>
    public void RemoveSequence(WQActionSequence? sequence)
    {
        if (sequence == null)
            return;
        sequence.ForceComplete();
        RemoveComplete();
    }

    public void RemoveAllSequences()
    {
        foreach (var sequence in _runningActionSequences.ToArray())
            sequence.ForceComplete();
        RemoveComplete();
    }

    public bool HasActiveSequence(WQActionSequence? sequence) => sequence != null && _runningActionSequences.Contains(sequence);

    /// <summary>How many actions a quest still has to run.</summary>
    public int CountRemaining(string questId) => _runningActionSequences.FindLast(sequence => sequence.questID == questId)?.Remaining ?? 0;

    private void RemoveComplete()
    {
        for (var i = _runningActionSequences.Count - 1; i >= 0; i--)
            if (_runningActionSequences[i].IsComplete())
                _runningActionSequences.RemoveAt(i);
    }

    private void OnEntitiesLoaded()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnEntitiesLoaded;
        _allEntitiesLoaded = true;
        for (var i = 0; i < _runningActionSequences.Count; i++)
            _runningActionSequences[i].Start();
        RaiseActionsStarted();
    }
}
