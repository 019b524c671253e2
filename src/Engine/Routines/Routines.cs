using System.Collections;

namespace Shopvane.Engine;

/// <summary>All running routines, in the order they were started.</summary>
public static class Routines
{
    private static readonly PerRun<List<Routine>> All = new(() => []);

    /// <summary>Counts the passes over all routines. A routine that begins to wait in one pass goes on in the next at the earliest.</summary>
    internal static int Pass { get; private set; }

    /// <summary>Runs a routine that only ends with its owner. It goes on while the owner is inactive.</summary>
    public static Routine Run(SceneObject owner, IEnumerator steps) => Begin(new Routine(null, owner, steps, null));

    internal static Routine Start(Component owner, IEnumerator steps, string? name)
    {
        if (owner.Owner.ActiveInHierarchy && !owner.Gone)
            return Begin(new Routine(owner, null, steps, name));
        Log.Warning($"{owner}: no routine starts on an inactive object");
        var none = new Routine(owner, null, steps, name);
        none.Stop();
        return none;
    }

    internal static void Step(RoutinePhase phase)
    {
        Pass++;
        var list = All.Value;
        var count = list.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = list[i];
            if (!routine.IsDone && IsDue(routine, phase))
                Continue(routine);
        }
        if (phase == RoutinePhase.EndOfFrame)
            list.RemoveAll(static r => r.IsDone);
    }

    /// <summary>Stops an owner's routines of a name, or all of them.</summary>
    internal static void Stop(Component owner, string? name = null)
    {
        // A copy, because the end of a routine may start another one. That one goes on.
        foreach (var routine in owner.Running?.ToArray() ?? [])
            if (name is null || routine.Name == name)
                routine.Stop();
    }

    private static Routine Begin(Routine routine)
    {
        All.Value.Add(routine);
        if (routine.Owner is { } owner)
            (owner.Running ??= []).Add(routine);
        routine.Step();
        return routine;
    }

    private static void Continue(Routine routine)
    {
        routine.Step();
        if (!routine.IsDone)
            return;
        // Routines that waited for this one go on in the same frame. Otherwise each level would cost a frame.
        for (var i = 0; i < routine.Followers?.Count; i++)
            if (ReferenceEquals(routine.Followers[i].Child, routine) && !routine.Followers[i].IsDone)
                Continue(routine.Followers[i]);
    }

    private static bool IsDue(Routine routine, RoutinePhase phase)
    {
        if (routine.Lifetime is { Gone: true })
        {
            routine.Stop();
            return false;
        }
        if ((routine.Waiting?.Phase ?? RoutinePhase.Main) != phase)
            return false;
        if (phase != RoutinePhase.Main)
            return routine.SincePass < Pass;
        if (routine.SinceFrame >= Clock.Frame)
            return false;
        if (routine.Child is { } child)
            return child.IsDone;
        try
        {
            return routine.Waiting?.IsOver(routine) ?? true;
        }
        catch (Exception e)
        {
            Log.Exception(e, $"The wait of a routine of {routine.Owner}");
            routine.Stop();
            return false;
        }
    }
}
