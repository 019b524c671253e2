namespace Shopvane;

/// <summary>Runs the scripted actions of quests and lessons once the world is loaded.</summary>
public class WQActionManager : Component
{
    private readonly List<WQActionSequence> _runningActionSequences = [];
    private readonly List<WQActionSequence> latePass = [];
    private bool _allEntitiesLoaded;

    /// <summary>Raised once the world is loaded and the actions that waited for it have begun.</summary>
    public static event Action? ActionsStarted;

    public static WQActionManager? Instance { get; private set; }

    public bool IsIdle => _runningActionSequences.Count == 0;

    /// <summary>Whether a lesson for the place where the player is has begun, or is about to.</summary>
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
        if (!_allEntitiesLoaded || _runningActionSequences.Count == 0 || Lessons.AreHidden)
            return;
        // A sequence that is added during this loop gets its first pass in the same frame.
        for (var i = 0; i < _runningActionSequences.Count; i++)
            _runningActionSequences[i].Update();
        RemoveComplete();
    }

    public override void LateUpdate()
    {
        if (!_allEntitiesLoaded || _runningActionSequences.Count == 0 || Lessons.AreHidden)
            return;
        latePass.AddRange(_runningActionSequences);
        foreach (var sequence in latePass)
            sequence.LateUpdate();
        latePass.Clear();
    }

    /// <summary>Runs actions one after another. Null when there are none.</summary>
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

    /// <summary>Ends a sequence early. Each of its actions takes down what it has set up.</summary>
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

    /// <summary>How many actions of a quest are still to come, including the running one.</summary>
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
