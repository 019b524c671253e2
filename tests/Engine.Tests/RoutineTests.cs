/*
 * Pins when routines resume and what stops them, with frames of 0.02 s. Routines written inside a
 * test note their progress in notes, and Take returns and empties it, so each check sees only what
 * is new. Host carries the routines; its own methods are started by name and write to its own
 * list.
 */
using System.Collections;

namespace Shopvane.Tests;

public class RoutineTests : EngineTest
{
    private readonly List<string> notes = [];

    private class Host : Component
    {
        public List<string> Notes = [];

        [Callable]
        public void Ring() => Notes.Add("ring");

        [Callable]
        public IEnumerator Loop(string word)
        {
            while (true)
            {
                Notes.Add(word);
                yield return null;
            }
        }
    }

    [Fact]
    public void EachKindOfWaitResumesTheRoutineOnTime()
    {
        var host = new SceneObject("A").Add<Host>();
        host.StartRoutine(Steps());
        // A routine runs up to its first yield as soon as it is started, before any frame.
        Assert.Equal("begin", Take());
        Frames();
        Assert.Equal("next", Take());
        // Four frames make 0.08 s, still short of 0.1 s. The fifth completes the wait, and the end
        // of that same frame resumes the routine again.
        Frames(4);
        Assert.Equal("", Take());
        Frames();
        Assert.Equal("0.1s end-of-frame", Take());
        Frames(2);
        Assert.Equal("inner child after", Take());

        IEnumerator Steps()
        {
            notes.Add("begin");
            yield return null;
            notes.Add("next");
            yield return Wait.Seconds(0.1f);
            notes.Add("0.1s");
            yield return Wait.EndOfFrame;
            notes.Add("end-of-frame");
            yield return null;
            yield return Inner();
            // An enumerator can be yielded directly or started as a routine of its own; the outer
            // one waits for either to finish.
            yield return host.StartRoutine(Child());
            notes.Add("after");
        }

        IEnumerator Inner()
        {
            notes.Add("inner");
            yield break;
        }

        IEnumerator Child()
        {
            notes.Add("child");
            yield break;
        }
    }

    [Fact]
    public void StoppingARoutineFromWithinRunsItsFinallyBlocks()
    {
        var host = new SceneObject("A").Add<Host>();
        host.StartRoutine(Outer());
        Frames(3);
        Assert.Equal("stopping inner-finally outer-finally", Take());

        IEnumerator Outer()
        {
            try
            {
                yield return Inner();
                notes.Add("never");
            }
            finally
            {
                notes.Add("outer-finally");
            }
        }

        IEnumerator Inner()
        {
            try
            {
                yield return null;
                // The routine stops itself while it is running, so it still goes on to its next
                // yield. Only then do the finally blocks run, the inner one first.
                host.StopRoutines();
                notes.Add("stopping");
                yield return null;
                notes.Add("never");
            }
            finally
            {
                notes.Add("inner-finally");
            }
        }
    }

    [Fact]
    public void DeactivatingAnObjectStopsItsRoutinesButNotItsDelayedCalls()
    {
        var host = new SceneObject("A").Add<Host>();
        // The first tick comes at once and the second in the next frame, since disabling the
        // component does not stop its routines.
        host.StartRoutine("Loop", "tick");
        host.Invoke("Ring", 0.05f);
        host.Enabled = false;
        Frames(1);
        Assert.Equal(2, host.Notes.Count);
        host.Owner.Active = false;
        // The call is due at 0.05 s, while the object is inactive, and must not be lost. The loop
        // must not go on once the object is active again, so there are still only two ticks.
        Frames(3);
        host.Owner.Active = true;
        Frames(3);
        Assert.Equal(["tick", "tick", "ring"], host.Notes);
    }

    [Fact]
    public void ZeroTimeScalePausesScaledWaitsButNotRealTimeOnes()
    {
        var host = new SceneObject("A").Add<Host>();
        Clock.TimeScale = 0f;
        host.StartRoutine(Scaled());
        host.StartRoutine(Real());
        // Ten frames are 0.2 s of real time, far more than either wait, but no scaled time passes
        // at all.
        Frames(10);
        Assert.Equal("real", Take());
        Clock.TimeScale = 1f;
        // The scaled wait has lost nothing and now needs its full 0.04 s.
        Frames(3);
        Assert.Equal("scaled", Take());

        IEnumerator Scaled()
        {
            yield return Wait.Seconds(0.04f);
            notes.Add("scaled");
        }

        IEnumerator Real()
        {
            yield return Wait.RealSeconds(0.04f);
            notes.Add("real");
        }
    }

    private string Take()
    {
        var text = string.Join(' ', notes);
        notes.Clear();
        return text;
    }
}
