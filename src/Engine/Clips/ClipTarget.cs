/*
 * Blends clips in rounds: For finds or creates the target of a track, Add collects what a clip
 * contributes, and Write applies the result and clears it for the next round. Blendable values
 * travel as a Vector4 through a pair of delegates that AccessorFor caches by type and member.
 * Other values change in steps, where the greatest weight wins instead of a mean. CanBlend decides
 * between the two here and in ClipReader, so a track's curves or steps match the kind of its
 * target.
 */
using System.Linq.Expressions;
using System.Numerics;

namespace Shopvane.Engine;

/// <summary>One value in the scene that clips move. It gathers what each playing clip wants and writes their weighted mean.</summary>
internal sealed class ClipTarget
{
    private static readonly Dictionary<(Type, string), (Func<object, Vector4> Read, Action<object, Vector4> Write)> Accessors = [];

    private readonly object holder;
    private readonly AuthoredMember? member;
    private readonly Func<object, Vector4>? read;
    private readonly Action<object, Vector4>? write;

    /// <summary>
    /// Weights are kept for each part, since one clip may move only y while another moves the whole
    /// vector.
    /// </summary>
    private Vector4 sum, weights;
    private object? step;
    private float stepWeight;

    private ClipTarget(object holder, string name)
    {
        this.holder = holder;
        Name = name;
        // A null member marks a value of the object itself. Returning early leaves read and write
        // null, which marks a target that only takes steps.
        if (holder is Component)
        {
            member = AuthoredMember.Find(holder.GetType(), name)!;
            if (!CanBlend(member.Type))
                return;
        }
        else if (name == "active")
        {
            return;
        }
        (read, write) = AccessorFor(holder.GetType(), name, member);
    }

    public string Name { get; }

    public static bool CanBlend(Type type) =>
        type == typeof(float) || type == typeof(int) || type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Color);

    /// <summary>The target of a track below an object, shared by all clips that move it; null when there is no such thing.</summary>
    public static ClipTarget? For(SceneObject root, ClipTrack track, List<ClipTarget> known)
    {
        var o = track.Path.Length == 0 ? root : root.Find(track.Path);
        object? holder = track.Component is null ? o : o?.Get(track.Component);
        if (holder is null)
            return null;
        // The axis plays no role in the match, so tracks for "at" and "at.y" of one object meet in
        // the same target and are averaged there.
        var found = known.Find(t => ReferenceEquals(t.holder, holder) && t.Name == track.Member);
        if (found is null)
            known.Add(found = new ClipTarget(holder, track.Member));
        return found;
    }

    public void Add(ClipTrack track, float time, float weight)
    {
        if (track.Steps.Length > 0)
        {
            // The greatest weight wins, and among equals the one added last. A weight of 0 may get
            // through, but Write ignores it.
            if (weight < stepWeight)
                return;
            stepWeight = weight;
            // Before the first step its value already holds. After that the last step reached
            // counts: with steps at 0, 0.5 and 1, time 0.7 gives the second.
            step = track.Steps[0].Value;
            foreach (var (at, value) in track.Steps)
                if (at <= time)
                    step = value;
            return;
        }
        for (var i = 0; i < track.Curves.Length; i++)
        {
            sum[track.FirstAxis + i] += track.Curves[i].At(time) * weight;
            weights[track.FirstAxis + i] += weight;
        }
    }

    public void Write()
    {
        if (stepWeight > 0f)
        {
            stepWeight = 0f;
            if (member is null)
                ((SceneObject)holder).Active = (bool)step!;
            else if (!Equals(member.Get(holder), step))
                member.Set(holder, step);
        }
        // No weight means that no clip has moved this value since the last round, so it keeps what
        // other code has set.
        if (write is null || weights == Vector4.Zero)
            return;
        if (holder is EngineObject { Gone: false })
        {
            // Starts from the present value so that parts without weight stay as they are. Where
            // clips want 10 with weight 0.5 and 40 with 0.25, the sum of 15 over 0.75 gives 20.
            var value = read!(holder);
            for (var i = 0; i < 4; i++)
                if (weights[i] > 0f)
                    value[i] = sum[i] / weights[i];
            write(holder, value);
        }
        // Also cleared when the holder is gone, or the sums would go on growing.
        sum = weights = Vector4.Zero;
    }

    private static (Func<object, Vector4>, Action<object, Vector4>) AccessorFor(Type type, string name, AuthoredMember? member)
    {
        if (Accessors.TryGetValue((type, name), out var found))
            return found;
        // The guards on member let a component have a field called "at" of its own, which then
        // goes to Compile.
        found = name switch
        {
            "at" when member is null => (o => ((SceneObject)o).LocalPosition.AsVector4(), (o, v) => ((SceneObject)o).LocalPosition = v.AsVector3()),
            "scale" when member is null => (o => ((SceneObject)o).LocalScale.AsVector4(), (o, v) => ((SceneObject)o).LocalScale = v.AsVector3()),
            "turn" when member is null => (o => ((SceneObject)o).LocalEuler.AsVector4(), (o, v) => ((SceneObject)o).LocalEuler = v.AsVector3()),
            _ => Compile(type, member!),
        };
        return Accessors[(type, name)] = found;
    }

    private static (Func<object, Vector4>, Action<object, Vector4>) Compile(Type type, AuthoredMember member)
    {
        var target = Expression.Parameter(typeof(object));
        var value = Expression.Parameter(typeof(Vector4));
        // Builds the equivalent of Widen(((T)target).Member) and ((T)target).Member =
        // ToSingle(value), so that reflection is needed only once for each accessor.
        var place = Expression.PropertyOrField(Expression.Convert(target, type), member.Name);
        var get = Expression.Call(typeof(ClipTarget), nameof(Widen), null, place);
        // Found by the type's runtime name, such as Single for float. A new type in CanBlend needs
        // a Widen overload and a To method named this way, or this call throws.
        var narrow = Expression.Call(typeof(ClipTarget), "To" + member.Type.Name, null, value);
        return (
            Expression.Lambda<Func<object, Vector4>>(get, target).Compile(),
            Expression.Lambda<Action<object, Vector4>>(Expression.Assign(place, narrow), target, value).Compile());
    }

    private static Vector4 Widen(float v) => new(v, 0f, 0f, 0f);

    private static Vector4 Widen(int v) => new(v, 0f, 0f, 0f);

    private static Vector4 Widen(Vector2 v) => new(v, 0f, 0f);

    private static Vector4 Widen(Vector3 v) => new(v, 0f);

    private static Vector4 Widen(Color v) => new(v.R, v.G, v.B, v.A);

    private static float ToSingle(Vector4 v) => v.X;

    /// <summary>
    /// A plain cast would cut 2.9 down to 2. Halves go to the even neighbour: 2.5 gives 2 and 3.5
    /// gives 4.
    /// </summary>
    private static int ToInt32(Vector4 v) => (int)MathF.Round(v.X);

    private static Vector2 ToVector2(Vector4 v) => new(v.X, v.Y);

    private static Vector3 ToVector3(Vector4 v) => new(v.X, v.Y, v.Z);

    private static Color ToColor(Vector4 v) => new(v.X, v.Y, v.Z, v.W);
}
