/*
 * Registers live objects and takes each component through its life: indexed, attached, awake,
 * switched on, started, switched off, ended and forgotten. Enter brings in trees or single
 * components, ActiveChanged and Refresh switch them on and off, and RunStarts calls the queued
 * Start steps. Doom only queues a target, FlushDoomed destroys what is queued, and DestroyNow
 * destroys at once. The flags for attached, awake and switched on are set before a component's own
 * code runs, because that code may call back into this class.
 */
namespace Shopvane.Engine;

/// <summary>All live objects and components: who exists, is awake, takes part in which step, and is to be destroyed.</summary>
internal static class World
{
    private sealed class State
    {
        public readonly List<SceneObject> Roots = [];
        public readonly NameIndex Names = new();
        /// <summary>
        /// Each list is in ascending Sequence, since Index appends with ever higher numbers. The
        /// binary search in Forget and the early break in FindFirst rely on that.
        /// </summary>
        public readonly Dictionary<Type, List<Component>> ByType = [];
        /// <summary>
        /// Remembers which keys of ByType can be assigned to a wanted type. Index clears it when a
        /// new key appears.
        /// </summary>
        public readonly Dictionary<Type, List<Type>> Matching = [];
        public readonly Dictionary<Steps, StepList> Lists = [];
        public readonly List<Component> Starting = [];
        public readonly List<EngineObject> Doomed = [];
        /// <summary>
        /// Emptied lists for reuse. There can be several in use at once, because a step called
        /// during one walk may start another.
        /// </summary>
        public readonly Stack<List<Component>> Spare = [];
        public int Sequence;

        public State()
        {
            foreach (var step in PerFrame)
                Lists[step] = new StepList();
            foreach (var step in AppSteps)
                Lists[step] = new StepList();
        }
    }

    /// <summary>Components that override either of these share one list, because <see cref="Triggers"/> handles both at once.</summary>
    public const Steps OnTrigger = Steps.OnTriggerEnter | Steps.OnTriggerExit;

    /// <summary>
    /// Components join these lists in SwitchOn and leave them in SwitchOff. Those of AppSteps are
    /// joined in Wake and left in EndSteps, so a component that is switched off still gets the
    /// application steps.
    /// </summary>
    private static readonly Steps[] PerFrame = [Steps.FixedUpdate, Steps.Update, Steps.LateUpdate, Steps.OnGui, OnTrigger];
    private static readonly Steps[] AppSteps = [Steps.OnApplicationPause, Steps.OnApplicationFocus, Steps.OnApplicationQuit];
    private static readonly PerRun<State> Current = new(() => new State());

    public static List<SceneObject> Roots => Current.Value.Roots;

    public static NameIndex Names => Current.Value.Names;

    /// <summary>
    /// Works for the entries of PerFrame and AppSteps. Another step, such as Awake or
    /// OnTriggerEnter alone, has no list and throws.
    /// </summary>
    public static StepList List(Steps step) => Current.Value.Lists[step];

    /// <summary>Brings detached trees to life: all Attached steps, then all Awakes, then all OnEnables.</summary>
    public static void Enter(params ReadOnlySpan<SceneObject> tops)
    {
        var s = Current.Value;
        var entering = Borrow();
        foreach (var top in tops)
        {
            // A top with a parent is reached through that parent, so it must not be listed as a
            // root.
            if (top.Parent is null)
                s.Roots.Add(top);
            Enlist(s, top, entering);
        }
        foreach (var c in entering)
            Attach(c);
        WakeAll(entering);
        Return(entering);
    }

    /// <summary>
    /// On an inactive object this only indexes and attaches: Wake returns, and SwitchOn then finds
    /// the component not awake. ActiveChanged wakes it later.
    /// </summary>
    public static void Enter(Component c)
    {
        Index(Current.Value, c);
        Attach(c);
        Wake(c);
        SwitchOn(c);
    }

    /// <summary>
    /// Never wakes a component; one that isn't awake yet stays off until its object becomes active.
    /// </summary>
    public static void Refresh(Component c)
    {
        if (c.IsActiveAndEnabled)
            SwitchOn(c);
        else
            SwitchOff(c);
    }

    /// <summary>Updates the tree of an object that was switched on or off, or moved.</summary>
    public static void ActiveChanged(SceneObject o)
    {
        // The stored state is compared with what it should be now. An object switched on below an
        // inactive parent gives false both times, so nothing happens until the parent is switched
        // on.
        var isActive = o.Active && (o.Parent is null || o.Parent.ActiveInHierarchy);
        if (isActive == o.ActiveInHierarchy)
            return;
        var changed = Borrow();
        Spread(o, isActive, changed);
        if (isActive)
        {
            WakeAll(changed);
        }
        else
        {
            foreach (var c in changed)
            {
                // Routines stop when the object becomes inactive. Refresh, which follows the
                // component's own switch, doesn't stop them.
                if (!c.Owner.ActiveInHierarchy)
                    Routines.Stop(c);
                SwitchOff(c);
            }
        }
        Return(changed);
    }

    /// <summary>Runs the Start steps that are due, including those of components that are added meanwhile.</summary>
    public static void RunStarts()
    {
        var s = Current.Value;
        // A Start step may queue further components, so the queue is copied and emptied first.
        // Newcomers form the next batch, even if their order is lower than that of the current
        // one.
        while (s.Starting.Count > 0)
        {
            var batch = Borrow();
            batch.AddRange(s.Starting);
            s.Starting.Clear();
            // List.Sort isn't stable, so Sequence decides between equal orders. Orders 0, 0 and -5
            // with numbers 4, 2 and 9 start as 9, 2, 4.
            batch.Sort(static (a, b) => a.Kind.Order != b.Kind.Order ? a.Kind.Order.CompareTo(b.Kind.Order) : a.Sequence.CompareTo(b.Sequence));
            foreach (var c in batch)
            {
                // Cleared even if the component is skipped below. One that was switched off before
                // its Start can thus be queued again by the next SwitchOn.
                c.IsStartQueued = false;
                if (c.IsStarted || !c.IsSwitchedOn || c.IsDoomed || c.Owner.InDoomedTree)
                    continue;
                // Set before the call, so a Start that throws isn't tried again.
                c.IsStarted = true;
                Guard(c, static c => c.Start());
            }
            Return(batch);
        }
    }

    public static void Doom(EngineObject? target)
    {
        switch (target)
        {
            case null or { Gone: true } or SceneObject { IsDoomed: true } or Component { IsDoomed: true }:
                return;
            case SceneObject o:
                o.IsDoomed = true;
                break;
            case Component c:
                c.IsDoomed = true;
                break;
        }
        // Other kinds of engine objects have no doomed check above and may be queued twice.
        // DestroyNow then skips the second entry, as it is already gone.
        Current.Value.Doomed.Add(target);
    }

    public static void FlushDoomed()
    {
        var doomed = Current.Value.Doomed;
        // The count is read anew each time, because a destroy step may doom more objects, which
        // are destroyed in this same loop. A foreach would throw on such a change.
        for (var i = 0; i < doomed.Count; i++)
            DestroyNow(doomed[i]);
        doomed.Clear();
    }

    public static void DestroyNow(EngineObject? target)
    {
        switch (target)
        {
            case null or { Gone: true }:
                return;
            case Component c:
                // Marked first, so that the searches pass over it and Doom ignores it while its
                // last steps run.
                c.IsDoomed = true;
                SwitchOff(c);
                EndSteps(c);
                Forget(c);
                c.Owner.AllComponents.Remove(c);
                break;
            case SceneObject o:
                DestroyTree(o);
                break;
            default:
                target.Gone = true;
                break;
        }
    }

    /// <summary>Destroys everything but what the caller keeps, at the end of a run or for a reload.</summary>
    public static void DestroyAll(Func<SceneObject, bool>? keep = null)
    {
        // Walks a copy, because destroying changes the roots. The steps of one root may also
        // destroy another, hence the check for Gone.
        foreach (var root in Roots.ToArray())
            if (!root.Gone && keep?.Invoke(root) != true)
                DestroyNow(root);
    }

    public static SceneObject? FindActive(string nameOrPath)
    {
        // "Lamp" is looked up among all names, "/Lamp" among the roots alone. "/Shop/Door" becomes
        // "Shop/Door": the slash at 4 gives the root "Shop", which is then searched for "Door".
        var path = nameOrPath.TrimStart('/');
        var slash = path.IndexOf('/');
        if (slash < 0 && path.Length == nameOrPath.Length)
            return Names.Find(path);
        foreach (var root in Roots)
        {
            if (root.IsDoomed || !root.ActiveInHierarchy || root.Name != (slash < 0 ? path : path[..slash]))
                continue;
            var found = slash < 0 ? root : root.Find(path[(slash + 1)..]);
            if (found is { ActiveInHierarchy: true })
                return found;
        }
        return null;
    }

    public static List<T> FindAll<T>() where T : class
    {
        var found = new List<T>();
        var types = Matching(typeof(T));
        foreach (var type in types)
            foreach (var c in Current.Value.ByType[type])
                if (Counts(c))
                    found.Add((T)(object)c);
        // One type's list is already in order of creation; only a mix of several needs sorting.
        if (types.Count > 1)
            found.Sort(static (a, b) => ((Component)(object)a).Sequence.CompareTo(((Component)(object)b).Sequence));
        return found;
    }

    public static T? FindFirst<T>() where T : class
    {
        Component? first = null;
        foreach (var type in Matching(typeof(T)))
            foreach (var c in Current.Value.ByType[type])
                if ((first is null || c.Sequence < first.Sequence) && Counts(c))
                {
                    // The rest of this list is younger. With lists 3, 8 and 2, 9 the first gives 3
                    // and the second replaces it with 2.
                    first = c;
                    break;
                }
        return first as T;
    }

    /// <summary>
    /// Looks at the object and not at the component's own switch, so a disabled component on an
    /// active object is found too.
    /// </summary>
    private static bool Counts(Component c) => !c.IsDoomed && c.Owner.ActiveInHierarchy && !c.Owner.InDoomedTree;

    private static List<Type> Matching(Type wanted)
    {
        var s = Current.Value;
        if (!s.Matching.TryGetValue(wanted, out var types))
            s.Matching[wanted] = types = s.ByType.Keys.Where(wanted.IsAssignableFrom).ToList();
        return types;
    }

    private static void Enlist(State s, SceneObject o, List<Component> entering)
    {
        o.IsLive = true;
        // Reads the parent's state, so parents must be enlisted before their children.
        o.ActiveInHierarchy = o.Active && (o.Parent is null || o.Parent.ActiveInHierarchy);
        s.Names.Add(o);
        foreach (var c in o.AllComponents)
        {
            Index(s, c);
            entering.Add(c);
        }
        foreach (var child in o.AllChildren)
            Enlist(s, child, entering);
    }

    private static void Index(State s, Component c)
    {
        c.Sequence = ++s.Sequence;
        if (!s.ByType.TryGetValue(c.Kind.Type, out var list))
        {
            s.ByType[c.Kind.Type] = list = [];
            // Remembered answers don't know the new type and would leave its components out.
            s.Matching.Clear();
        }
        list.Add(c);
    }

    private static void Spread(SceneObject o, bool isActive, List<Component> changed)
    {
        o.ActiveInHierarchy = isActive;
        changed.AddRange(o.AllComponents);
        // A child that is switched off itself is already inactive with all below it, so its branch
        // is left out.
        foreach (var child in o.AllChildren)
            if (child.Active && child.ActiveInHierarchy != isActive)
                Spread(child, isActive, changed);
    }

    private static void Attach(Component c)
    {
        if (c.IsAttached || c.Gone)
            return;
        c.IsAttached = true;
        if (c.Kind.Has(Steps.Attached))
            Guard(c, static c => c.Attached());
    }

    private static void WakeAll(List<Component> list)
    {
        // Most trees use no order at all. The sort must be stable, so that components of the same order stay in the order of the tree.
        var ordered = list.Exists(static c => c.Kind.Order != 0) ? list.OrderBy(static c => c.Kind.Order).ToList() : list;
        foreach (var c in ordered)
            Wake(c);
        // An Awake may have switched off or destroyed a later component, so SwitchOn checks each
        // one again.
        foreach (var c in ordered)
            SwitchOn(c);
    }

    private static void Wake(Component c)
    {
        if (c.IsAwake || c.Gone || !c.Owner.ActiveInHierarchy)
            return;
        c.IsAwake = true;
        foreach (var step in AppSteps)
            if (c.Kind.Has(step))
                List(step).Add(c);
        // Raised for every component that wakes, whether or not it overrides Awake, and before its
        // own Awake.
        Guard(c, App.RaiseComponentAwakes);
        if (c.Kind.Has(Steps.Awake))
            Guard(c, static c => c.Awake());
    }

    private static void SwitchOn(Component c)
    {
        if (c.IsSwitchedOn || !c.IsAwake || c.Gone || !c.IsActiveAndEnabled)
            return;
        c.IsSwitchedOn = true;
        foreach (var step in PerFrame)
            if (c.Kind.Has(step))
                List(step).Add(c);
        if (!c.IsStarted && !c.IsStartQueued && c.Kind.Has(Steps.Start))
        {
            c.IsStartQueued = true;
            Current.Value.Starting.Add(c);
        }
        // Comes last, so that an OnEnable that switches its component off again finds the lists
        // already joined and SwitchOff can undo that.
        if (c.Kind.Has(Steps.OnEnable))
            Guard(c, static c => c.OnEnable());
    }

    private static void SwitchOff(Component c)
    {
        if (!c.IsSwitchedOn)
            return;
        c.IsSwitchedOn = false;
        // Touches are forgotten without OnTriggerExit. Once it is on again, whatever still touches
        // it is reported as entering anew.
        c.Touched = null;
        foreach (var step in PerFrame)
            if (c.Kind.Has(step))
                List(step).Remove(c);
        if (c.Kind.Has(Steps.OnDisable))
            Guard(c, static c => c.OnDisable());
    }

    private static void DestroyTree(SceneObject top)
    {
        top.IsDoomed = true;
        // A tree that never entered the world has no steps to end and no index entries to remove.
        if (!top.IsLive)
        {
            top.Detach();
            top.Gone = true;
            return;
        }
        var ending = Borrow();
        // The active part is marked inactive before the first OnDisable runs, so each of these
        // steps sees the tree already switched off.
        Spread(top, false, ending);
        foreach (var c in ending)
            SwitchOff(c);
        ending.Clear();
        // OnDisable may have changed the tree, so it is walked again, now with its inactive parts.
        var objects = new List<SceneObject>();
        Gather(top, objects, ending);
        foreach (var c in ending)
            EndSteps(c);
        // A separate loop, so that no component of the tree is marked gone by this pass before all
        // their OnDestroy steps have run.
        foreach (var c in ending)
            Forget(c);
        foreach (var o in objects)
        {
            Names.Remove(o);
            o.IsLive = false;
            o.Gone = true;
        }
        top.Detach();
        // Whatever a destroy step has added to the dying tree is destroyed as well.
        foreach (var o in objects)
            foreach (var late in o.AllChildren.ToArray())
                if (!late.Gone)
                    DestroyTree(late);
        Return(ending);
    }

    private static void Gather(SceneObject o, List<SceneObject> objects, List<Component> components)
    {
        objects.Add(o);
        components.AddRange(o.AllComponents);
        foreach (var child in o.AllChildren)
            Gather(child, objects, components);
    }

    private static void EndSteps(Component c)
    {
        Routines.Stop(c);
        DelayedCalls.Cancel(c);
        // A component that never woke gets no OnDestroy either.
        if (c.IsAwake)
        {
            foreach (var step in AppSteps)
                if (c.Kind.Has(step))
                    List(step).Remove(c);
            if (c.Kind.Has(Steps.OnDestroy))
                Guard(c, static c => c.OnDestroy());
        }
        c.Kind.Release(c);
    }

    private static void Forget(Component c)
    {
        if (Current.Value.ByType.TryGetValue(c.Kind.Type, out var list))
            list.RemoveSorted(c, static c => c.Sequence);
        // Repeated after EndSteps, because OnDestroy steps have run since and may have begun new
        // routines or delayed calls.
        Routines.Stop(c);
        DelayedCalls.Cancel(c);
        c.Gone = true;
    }

    /// <summary>
    /// An exception is logged and ends just this one step, so the loops that call it go on with the
    /// other components.
    /// </summary>
    private static void Guard(Component c, Action<Component> step)
    {
        try
        {
            step(c);
        }
        catch (Exception e)
        {
            Log.Exception(e, c.ToString());
        }
    }

    private static List<Component> Borrow() => Current.Value.Spare.TryPop(out var list) ? list : [];

    /// <summary>
    /// The caller must not use the list afterwards, since the next Borrow may hand it out again.
    /// </summary>
    private static void Return(List<Component> list)
    {
        list.Clear();
        Current.Value.Spare.Push(list);
    }
}
