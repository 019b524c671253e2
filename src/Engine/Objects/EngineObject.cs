namespace Shopvane.Engine;

/// <summary>
/// Anything that the engine can destroy. A destroyed object equals null as soon as the destroy steps of its whole tree have
/// run. Through an interface or a type parameter, ask <see cref="EngineObjects.Alive{T}"/> instead.
/// </summary>
public abstract class EngineObject
{
    private static int lastId;

    internal bool Gone;

    /// <summary>Unique among everything made in this run.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || (a is null || a.Gone) && (b is null || b.Gone);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);

    public sealed override int GetHashCode() => Id;

    /// <summary>Destroys an object with its children, or a single component, late in this frame.</summary>
    public static void Destroy(EngineObject? target) => World.Doom(target);

    /// <summary>Destroys an object or component after some scaled seconds.</summary>
    public static void Destroy(EngineObject? target, float seconds)
    {
        if (target != null)
            DelayedCalls.Add(() => World.Doom(target), seconds);
    }

    /// <summary>Destroys an object or component before this call returns.</summary>
    public static void DestroyNow(EngineObject? target) => World.DestroyNow(target);

    /// <summary>
    /// Copies a template or a live object. Its components have been attached, awoken and enabled when this returns;
    /// Start comes later, so that the caller can still set fields.
    /// </summary>
    /// <param name="original">A template, or any live object.</param>
    /// <param name="parent">The new parent; the local pose is kept.</param>
    /// <param name="prepare">Changes the copy before any of its steps run.</param>
    public static SceneObject Instantiate(SceneObject original, SceneObject? parent = null, Action<SceneObject>? prepare = null) =>
        Copier.Copy(original, original, parent, prepare);

    /// <summary>Copies the object that holds a component and returns the copy of that component.</summary>
    public static T Instantiate<T>(T original, SceneObject? parent = null, Action<T>? prepare = null) where T : Component =>
        Copier.Copy(original.Owner, original, parent, prepare);
}
