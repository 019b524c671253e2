using System.Globalization;

namespace Shopvane;

/// <summary>
/// Base class of the scripted actions of quests. An action that can't do its work yet resets <see cref="HasStarted"/> in its Start, and is started again later.
/// </summary>
public abstract class WQProtoActionController(WQProtoAction data)
{
    protected bool _hasStarted;
    protected bool _isComplete;
    protected bool _hasFinished;

    private bool nonBlocking = data.nonBlocking;

    public WQProtoAction Data { get; set; } = data;

    public WQActionSequence Sequence { get; set; }

    /// <summary>The actions after it wait until it is complete.</summary>
    public bool Blocking
    {
        get => !nonBlocking;
        set => nonBlocking = !value;
    }

    public bool HasStarted
    {
        get => _hasStarted;
        set => _hasStarted = value;
    }

    public bool HasFinished => _hasFinished;

    /// <summary>Whether the condition in the data holds, if there is one.</summary>
    protected bool ConditionHolds => Data.expression.EvaluateOrDefault(true);

    public virtual void Start() => _hasStarted = true;

    public virtual void Update()
    {
    }

    public virtual void LateUpdate()
    {
    }

    public virtual bool IsComplete() => _isComplete;

    public virtual void Finish() => _hasFinished = true;

    /// <summary>Ends the action early. Overrides also take down what it has set up.</summary>
    public virtual void ForceComplete() => _isComplete = true;

    public virtual void Restart() => _isComplete = _hasFinished = false;

    protected static bool GetBool(string? text) => text == "1";

    protected static int GetInt(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    protected static float GetFloat(string? text, float defa = 0f) => float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : defa;
}
