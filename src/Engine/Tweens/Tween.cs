using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// Changes a value over time. The start value is read when the change begins, after the delay. If a later tween changes the same value, this one
/// stops writing but still completes on time. It goes on while its target is inactive and ends silently when that is destroyed.
/// </summary>
public sealed class Tween
{
    /// <summary>What a tween changes. Positions in the world and in the parent's space count as the same.</summary>
    private enum Channel
    {
        None,
        X = 1,
        Y = 2,
        Z = 4,
        Place = X | Y | Z,
        Scale = 8,
        Color = 16,
        Alpha = 32,
    }

    private static readonly PerRun<List<Tween>> Running = new(() => []);

    private readonly EngineObject? target;
    private readonly Channel channel;
    private readonly Action begin;
    private readonly Action<float> write;
    private readonly float seconds;
    private float delay, time;
    private Ease ease = Ease.OutQuad;
    private bool realTime, begun, silenced, ended, repeats, turnsBack;
    private Action? done;

    private Tween(EngineObject? target, Channel channel, float seconds, Action begin, Action<float> write)
    {
        this.target = target;
        this.channel = channel;
        this.seconds = seconds;
        this.begin = begin;
        this.write = write;
        Running.Value.Add(this);
    }

    public bool IsRunning => !ended;

    internal float TotalSeconds => delay + seconds;

    /// <summary>Moves in the parent's space.</summary>
    public static Tween Position(SceneObject o, Vector3 to, float seconds) =>
        Vector(o, Channel.Place, () => o.LocalPosition, v => o.LocalPosition = v, to, seconds);

    public static Tween WorldPosition(SceneObject o, Vector3 to, float seconds) =>
        Vector(o, Channel.Place, () => o.Position, v => o.Position = v, to, seconds);

    public static Tween X(SceneObject o, float to, float seconds) =>
        Number(o, Channel.X, () => o.LocalPosition.X, x => o.LocalPosition = o.LocalPosition with { X = x }, to, seconds);

    public static Tween Y(SceneObject o, float to, float seconds) =>
        Number(o, Channel.Y, () => o.LocalPosition.Y, y => o.LocalPosition = o.LocalPosition with { Y = y }, to, seconds);

    public static Tween WorldX(SceneObject o, float to, float seconds) =>
        Number(o, Channel.X, () => o.Position.X, x => o.Position = o.Position with { X = x }, to, seconds);

    public static Tween WorldY(SceneObject o, float to, float seconds) =>
        Number(o, Channel.Y, () => o.Position.Y, y => o.Position = o.Position with { Y = y }, to, seconds);

    public static Tween Scale(SceneObject o, Vector3 to, float seconds) =>
        Vector(o, Channel.Scale, () => o.LocalScale, v => o.LocalScale = v, to, seconds);

    public static Tween Colour(Renderer r, Color to, float seconds)
    {
        var from = Color.White;
        return new Tween(r, Channel.Color, seconds, () => from = r.color, t => r.color = Color.Lerp(from, to, t));
    }

    public static Tween Alpha(Renderer r, float to, float seconds) =>
        Number(r, Channel.Alpha, () => r.color.A, a => r.color = r.color.WithAlpha(a), to, seconds);

    public static Tween Alpha(Panel p, float to, float seconds) => Number(p, Channel.Alpha, () => p.alpha, a => p.alpha = a, to, seconds);

    /// <summary>Changes any number. It is read once at the beginning and written from then on.</summary>
    public static Tween Value(Func<float> read, Action<float> write, float to, float seconds, EngineObject? owner = null) =>
        Number(owner, Channel.None, read, write, to, seconds);

    /// <summary>Moves through all points on a smooth curve, in the parent's space.</summary>
    public static Tween Path(SceneObject o, IReadOnlyList<Vector3> points, float seconds)
    {
        var way = new List<Vector3>();
        return new Tween(o, Channel.Place, seconds, () => way = [o.LocalPosition, .. points], t => o.LocalPosition = OnCurve(way, t));
    }

    /// <summary>Changes nothing and only takes time.</summary>
    public static Tween Pause(float seconds, EngineObject? owner = null) => new(owner, Channel.None, seconds, static () => { }, static _ => { });

    public Tween After(float seconds)
    {
        delay = seconds;
        return this;
    }

    internal void Delay(float more) => delay += more;

    public Tween With(Ease value)
    {
        ease = value;
        return this;
    }

    /// <summary>Goes on while the game is paused: for dialogs, notices and the HUD.</summary>
    public Tween InRealTime()
    {
        realTime = true;
        return this;
    }

    /// <summary>Repeats for ever. Each round begins at the first start value.</summary>
    /// <param name="back">Every other round goes backwards.</param>
    public Tween Repeat(bool back = false)
    {
        (repeats, turnsBack) = (true, back);
        return this;
    }

    public Tween Then(Action action)
    {
        done += action;
        return this;
    }

    /// <summary>Jumps to the end and runs the actions of <see cref="Then"/>.</summary>
    public void Complete()
    {
        if (ended)
            return;
        Begin();
        if (!silenced)
            write(1f);
        End();
    }

    /// <summary>Stops right here, without running the actions of <see cref="Then"/>.</summary>
    public void Kill() => ended = true;

    internal static void StepAll()
    {
        var list = Running.Value;
        for (var i = 0; i < list.Count; i++)
        {
            try
            {
                list[i].Step(list[i].realTime ? Clock.UnscaledDelta : Clock.Delta);
            }
            catch (Exception e)
            {
                list[i].ended = true;
                Log.Exception(e, $"A tween of {list[i].target}");
            }
        }
        list.RemoveAll(static t => t.ended);
    }

    private void Step(float dt)
    {
        if (ended)
            return;
        if (target is { Gone: true })
        {
            ended = true;
            return;
        }
        time += dt;
        if (time < delay)
            return;
        Begin();
        var share = seconds > 0f ? (time - delay) / seconds : 1f;
        var isOver = !repeats && share >= 1f - 1e-5f;
        var round = (int)share;
        var t = isOver ? 1f : share - round;
        if (!silenced)
            write(ease.At(turnsBack && round % 2 == 1 ? 1f - t : t));
        if (isOver)
            End();
    }

    private void Begin()
    {
        if (begun)
            return;
        begun = true;
        begin();
        if (channel == Channel.None)
            return;
        foreach (var other in Running.Value)
            if (!ReferenceEquals(other, this) && other.begun && ReferenceEquals(other.target, target) && (other.channel & channel) != 0)
                other.silenced = true;
    }

    private void End()
    {
        ended = true;
        done?.Invoke();
    }

    private static Tween Number(EngineObject? target, Channel channel, Func<float> read, Action<float> write, float to, float seconds)
    {
        var from = 0f;
        return new Tween(target, channel, seconds, () => from = read(), t => write(from + (to - from) * t));
    }

    private static Tween Vector(SceneObject target, Channel channel, Func<Vector3> read, Action<Vector3> write, Vector3 to, float seconds)
    {
        var from = Vector3.Zero;
        return new Tween(target, channel, seconds, () => from = read(), t => write(from + (to - from) * t));
    }

    private static Vector3 OnCurve(List<Vector3> points, float t)
    {
        var at = Maths.Clamp01(t) * (points.Count - 1);
        var i = Math.Min((int)at, points.Count - 2);
        return Maths.OnCurve(P(i - 1), P(i), P(i + 1), P(i + 2), at - i);

        Vector3 P(int k) => points[Math.Clamp(k, 0, points.Count - 1)];
    }
}
