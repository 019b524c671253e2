namespace Shopvane.Engine;

/// <summary>Tweens one after another, or at fixed times. Without an owner it outlives whoever started it.</summary>
public sealed class Sequence
{
    private readonly List<Tween> parts = [];
    private readonly EngineObject? owner;
    private readonly bool realTime;
    private Tween? end;

    public Sequence(EngineObject? owner = null, bool realTime = false) => (this.owner, this.realTime) = (owner, realTime);

    /// <summary>How long the sequence lasts so far.</summary>
    public float Length { get; private set; }

    /// <summary>Adds a tween that begins when everything before it has ended.</summary>
    public Sequence Append(Tween tween) => Insert(Length, tween);

    public Sequence Wait(float seconds)
    {
        Length += seconds;
        return this;
    }

    /// <summary>Adds a tween that begins at a given time. Its start value is read then.</summary>
    public Sequence Insert(float at, Tween tween)
    {
        var own = tween.TotalSeconds;
        tween.Delay(at);
        if (realTime)
            tween.InRealTime();
        parts.Add(tween);
        Length = MathF.Max(Length, at + own);
        return this;
    }

    /// <summary>Runs an action when the whole sequence is over.</summary>
    public Sequence Then(Action action)
    {
        end = Tween.Pause(Length, owner).Then(action);
        if (realTime)
            end.InRealTime();
        return this;
    }

    public void Kill()
    {
        foreach (var part in parts)
            part.Kill();
        end?.Kill();
    }
}
