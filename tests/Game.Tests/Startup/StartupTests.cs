/*
 * Checks the parts a start is built from: the dependency graph, the manager that runs its routines
 * frame by frame, and the context that brings work from other threads into the game's own. The
 * tests build small owners, RoutineA to RoutineC, whose shared steps write to one log, so the
 * order of the log shows the order of execution. Frames sets how long a routine runs, and a
 * negative value makes it fail.
 */
using System.Collections;

namespace Shopvane.StartupTests;

public sealed class StartupTests : GameTest
{
    private readonly List<string> log = [];

    [Fact]
    public void StartupRoutinesRunInDependencyOrderAndReportProgress()
    {
        // B runs longer than A on purpose. C depends on A alone, so its place in the log after "B
        // ends" shows that it waited for B too.
        var (a, b, c) = (Make<RoutineA>(2), Make<RoutineB>(4), Make<RoutineC>(0));
        WQStartupManager.AddInitializer(a.Run);
        WQStartupManager.AddInitializer(b.Run);
        WQStartupManager.AddInitializer(c.Run, typeof(RoutineA));
        WQStartupManager.CallWhenComplete(() => log.Add("complete"));

        var percent = new List<int>();
        for (var i = 0; i < 12; i++)
        {
            Frames();
            if (percent.Count == 0 || percent[^1] != WQStartupManager.PercentProgress)
                percent.Add(WQStartupManager.PercentProgress);
        }

        // C waits for B as well, as only the first routine in the order is ever looked at.
        Assert.Equal(["A begins", "B begins", "A ends", "B ends", "C begins", "C ends", "complete"], log);
        // Whole percents of six steps, cut off: 1/6 is 16, 3/6 is 50 and 5/6 is 83. Three routines
        // and their three owner types make six. Progress is read once per round, so steps passed
        // between two readings don't show.
        Assert.Equal([0, 16, 50, 83, 100], percent);
        var late = false;
        // After the end, a callback runs at once inside this call, while a further routine is
        // refused.
        WQStartupManager.CallWhenComplete(() => late = true);
        Assert.True(late && WQStartupManager.Finished);
        Assert.Throws<InvalidOperationException>(() => WQStartupManager.AddInitializer(a.Run));
    }

    [Fact]
    public void MissingAndCircularDependenciesAreNamedInTheFault()
    {
        var graph = new WQInitializerGraph();
        var (a, b) = (Make<RoutineA>(0), Make<RoutineB>(0));
        // B is needed but was never added, so there is no order, and Fault names both sides.
        graph.AddInitializer(a.Run, typeof(RoutineB));
        Assert.Null(graph.TopologicalSort());
        Assert.Contains($"{typeof(RoutineB)}, which {typeof(RoutineA)}.Run", graph.Fault);

        // Closes the circle: A needs the type B, and B needs the routine A.Run. A dependency may
        // be a type or a routine, but not a name in a string.
        graph.AddInitializer(b.Run, (WQInitializerCoroutine)a.Run);
        Assert.Null(graph.TopologicalSort());
        Assert.Contains($"{typeof(RoutineA)}.Run, {typeof(RoutineB)}", graph.Fault);
        Assert.Throws<ArgumentException>(() => graph.AddInitializer(a.Run, "RoutineB"));
    }

    [Fact]
    public void RoutineAddedTwiceWaitsForBothSetsOfDependencies()
    {
        var graph = new WQInitializerGraph();
        var (a, b, c) = (Make<RoutineA>(0), Make<RoutineB>(0), Make<RoutineC>(0));
        graph.AddInitializer(a.Run, typeof(RoutineB));
        graph.AddInitializer(a.Run, typeof(RoutineC));
        graph.AddInitializer(b.Run);
        graph.AddInitializer(c.Run);
        // A type's node comes after its routine, and A.Run, though added twice, appears once,
        // behind both types it needs.
        Assert.Equal(
            ["RoutineB.Run", "RoutineC.Run", "RoutineB", "RoutineC", "RoutineA.Run", "RoutineA"],
            graph.TopologicalSort()!.Select(node => WQInitializerGraph.NodeName(node).Replace($"{typeof(RoutineA).Namespace}.", "")));
    }

    [Fact]
    public void FailingStartupRoutineIsLoggedAndBlocksStartup()
    {
        var a = Make<RoutineA>(-1);
        WQStartupManager.AddInitializer(a.Run);
        Frames(5);
        Assert.False(WQStartupManager.Finished);
        Assert.Contains(Errors, line => line.Contains($"{typeof(RoutineA)}.Run failed"));
    }

    [Fact]
    public void WorkPostedDuringADispatchWaitsForTheNextOne()
    {
        var context = new WQSynchronizationContext();
        var done = new List<int>();
        // Join ends the thread before anything is dispatched, so 1 and 2 are both waiting. 3 is
        // posted while 1 runs and must stay for the second dispatch.
        var thread = new Thread(() =>
        {
            context.Post(_ =>
            {
                done.Add(1);
                context.Post(_ => done.Add(3), null);
            }, null);
            context.Post(_ => done.Add(2), null);
        });
        thread.Start();
        thread.Join();
        context.DispatchPendingActions();
        Assert.Equal([1, 2], done);
        context.DispatchPendingActions();
        Assert.Equal([1, 2, 3], done);
    }

    private T Make<T>(int frames) where T : RoutineOwner, new()
    {
        // Log and Frames are set after Add but before anyone calls Run, so the routine writes to
        // the test's list and not to its own.
        var made = new SceneObject(typeof(T).Name).Add<T>();
        (made.Log, made.Frames) = (log, frames);
        return made;
    }
}

public abstract class RoutineOwner : Component
{
    public List<string> Log = [];
    public int Frames;

    /// <summary>
    /// As an iterator, it does nothing until its first step is taken. The exception for negative
    /// Frames therefore comes while the manager runs it, after "begins" is logged. The letter is
    /// the last of the type's name, so RoutineA logs "A begins".
    /// </summary>
    protected IEnumerator Steps()
    {
        Log.Add($"{GetType().Name[^1]} begins");
        if (Frames < 0)
            throw new InvalidOperationException("broken");
        for (var i = 0; i < Frames; i++)
            yield return null;
        Log.Add($"{GetType().Name[^1]} ends");
    }
}

/// <summary>
/// Dependencies can be given by the owner's type, so each routine needs a class of its own although
/// the steps are the same.
/// </summary>
public sealed class RoutineA : RoutineOwner
{
    public IEnumerator Run() => Steps();
}

public sealed class RoutineB : RoutineOwner
{
    public IEnumerator Run() => Steps();
}

public sealed class RoutineC : RoutineOwner
{
    public IEnumerator Run() => Steps();
}
