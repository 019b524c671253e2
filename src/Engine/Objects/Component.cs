using System.Collections;

namespace Shopvane.Engine;

/// <summary>
/// A piece of behaviour on a scene object. A constructor sets field defaults and nothing else; what must happen
/// "when made" goes into <see cref="Attached"/>. The engine calls only the steps that a class overrides.
/// </summary>
public abstract class Component : EngineObject
{
    private bool enabled = true;

    internal ComponentType Kind = null!;
    internal int Sequence;
    internal List<Collider>? Touched;

    /// <summary>The routines that end with this component.</summary>
    internal List<Routine>? Running;

    internal bool IsAttached, IsAwake, IsSwitchedOn, IsStarted, IsStartQueued, IsDoomed;

    public SceneObject Owner { get; internal set; } = null!;

    /// <summary>A disabled component gets no OnEnable, Start or per-frame steps; everything else still reaches it.</summary>
    [Authored]
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            if (IsAwake)
                World.Refresh(this);
        }
    }

    /// <summary>Whether the component is enabled, on an object that is active with all its parents.</summary>
    public bool IsActiveAndEnabled => enabled && Owner != null && Owner.ActiveInHierarchy;

    /// <summary>
    /// Called once for each live component, even on inactive objects, before anything in its tree awakes. Subscribe to events in
    /// <see cref="Awake"/> instead if the object may never become active: it gets no <see cref="OnDestroy"/> then.
    /// </summary>
    public virtual void Attached() { }

    /// <summary>Called once, when the object first becomes active.</summary>
    public virtual void Awake() { }

    public virtual void OnEnable() { }

    /// <summary>Called once, before the first per-frame step, after the maker of the object has set it up.</summary>
    public virtual void Start() { }

    public virtual void FixedUpdate() { }

    public virtual void Update() { }

    public virtual void LateUpdate() { }

    public virtual void OnDisable() { }

    public virtual void OnDestroy() { }

    public virtual void OnApplicationPause(bool paused) { }

    public virtual void OnApplicationFocus(bool focused) { }

    public virtual void OnApplicationQuit() { }

    /// <summary>A collider of another object has begun to touch one of this object's. One of the two is a trigger.</summary>
    public virtual void OnTriggerEnter(Collider other) { }

    /// <summary>A collider no longer touches one of this object's. Not called for a collider that was destroyed.</summary>
    public virtual void OnTriggerExit(Collider other) { }

    /// <summary>For developers' overlays, drawn over everything.</summary>
    public virtual void OnGui(Gui gui) { }

    public T? Get<T>() where T : class => Owner.Get<T>();

    public T? GetInChildren<T>(bool includeInactive = false) where T : class => Owner.GetInChildren<T>(includeInactive);

    public T? GetInParents<T>() where T : class => Owner.GetInParents<T>();

    /// <summary>Runs a routine up to its first wait at once. It goes on until it ends, is stopped, or the object becomes inactive.</summary>
    public Routine StartRoutine(IEnumerator steps) => Routines.Start(this, steps, null);

    /// <summary>Starts a <see cref="CallableAttribute"/> routine method by name.</summary>
    public Routine? StartRoutine(string method, object? argument = null) =>
        Kind.Call(this, method, argument) is IEnumerator steps ? Routines.Start(this, steps, method) : null;

    public void StopRoutine(string method) => Routines.Stop(this, method);

    public void StopRoutines() => Routines.Stop(this);

    /// <summary>Calls a method by name after scaled seconds, even if the object is inactive by then.</summary>
    public void Invoke(string method, float seconds) => DelayedCalls.Add(this, method, seconds);

    public void CancelInvoke(string? method = null) => DelayedCalls.Cancel(this, method);

    public override string ToString() => $"{Owner?.Path}:{GetType().Name}";
}
