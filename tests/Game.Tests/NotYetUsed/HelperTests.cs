/*
 * Checks helpers for delayed callbacks, resumable routines, action chains, type names and trigger
 * contacts. Most tests append to the shared log, so its order shows what ran when, and Frames
 * decides how far time moves between two checks. The fixture's error list shows whether a failure
 * was reported.
 */
using System.Collections;

namespace Shopvane.NotYetUsedTests;

public sealed class HelperTests : GameTest
{
    private readonly List<string> log = [];

    [Fact]
    public void CallbacksRunAtTheRequestedTimeEvenIfAnotherOneFails()
    {
        // Without a delay the callback runs inside this call, before any frame.
        CoroutineHelper.StartYieldWaitSecondsCallback(0f, () => log.Add("at once"));
        // A fraction of a frame is rounded up, so 1.5 means the second frame.
        CoroutineHelper.StartYieldWaitFramesCallback(1.5f, () => log.Add("two frames"));
        // Due in the same frame as the next two callbacks, which must still run. The exception
        // ends up as a single reported error.
        CoroutineHelper.StartYieldWaitFramesCallback(1f, () => throw new InvalidOperationException("broken"));
        CoroutineHelper.StartYieldWaitConditionCallback(null, null, () => log.Add("one frame"));
        // Both conditions hold from the start, and then cancelling wins over completing.
        CoroutineHelper.StartYieldWaitConditionCallback(static () => true, static () => true, () => log.Add("wrong"), () => log.Add("cancelled"));
        Assert.Equal(["at once"], log);
        Frames();
        Assert.Equal(["at once", "one frame", "cancelled"], log);
        Frames();
        Assert.Equal("two frames", log[^1]);
        Assert.Contains("broken", Assert.Single(Errors));
    }

    [Fact]
    public void ARoutineContinuesInTheSameStepAsItsInnerRoutineEnds()
    {
        var host = new WQResumableCoroutineHost();
        host.StartCoroutine(Outer());
        // A wait of zero seconds costs no update, so starting the routine already reaches the
        // first yield of the inner one.
        Assert.Equal(["outer", "inner"], log);
        host.Update();
        Assert.Equal(["outer", "inner", "inner ends", "outer ends"], log);

        IEnumerator Outer()
        {
            log.Add("outer");
            yield return WQResumableCoroutineHost.WaitForSeconds(0f);
            yield return Inner();
            log.Add("outer ends");
        }

        IEnumerator Inner()
        {
            log.Add("inner");
            yield return null;
            log.Add("inner ends");
        }
    }

    [Fact]
    public void ARoutineMeasuresHowLongItsStepsTook()
    {
        var routine = new SceneObject("Worker").Add<ColliderEvent>().StartDezirCoroutine(Steps());
        // The first step runs during the start and moves the clock by 0.25 itself. After the next
        // frame moveTime holds only the latest step, 0.5, while accumulatedTime holds the sum,
        // 0.75.
        Assert.Equal(0.25f, routine.moveTime);
        Frames();
        Assert.Equal((0.5f, 0.75f, true), (routine.moveTime, routine.accumulatedTime, routine.coroutine!.IsDone));

        IEnumerator Steps()
        {
            Now.Advance(0.25);
            yield return null;
            Now.Advance(0.5);
        }
    }

    [Fact]
    public void EachActionInAChainWaitsForThePreviousOne()
    {
        var chain = new WQAsyncChain();
        foreach (var name in (string[])["load", "unpack", "show"])
            chain.Enqueue(() =>
            {
                log.Add(name);
                // An action must call Next when it is done, here a frame later; without that call
                // the chain would stop.
                CoroutineHelper.StartYieldWaitFramesCallback(1, chain.Next);
            });
        chain.Next();
        Assert.Equal(["load"], log);
        // The last action calls Next on an empty chain, which has to be harmless.
        Frames(4);
        Assert.Equal(["load", "unpack", "show"], log);
    }

    /// <summary>
    /// The short name and the name with its namespace both match, and upper and lower case must
    /// agree.
    /// </summary>
    [Theory]
    [InlineData("EditState", true)]
    [InlineData("Shopvane.MoveState", true)]
    [InlineData("IGestureListener", true)]
    [InlineData("PlayState", false)]
    [InlineData("editstate", false)]
    public void AnObjectMatchesTheNamesOfItsClassBaseClassAndInterfaces(string name, bool isOne) =>
        Assert.Equal(isOne, WQClassHelper.IsOfTypeRepresentedByString(new EditState(), name));

    [Fact]
    public void ATriggerCallsTheDelegateOfTheObjectItTouches()
    {
        var hand = new SceneObject("Hand");
        hand.Add<BoxCollider>().isTrigger = true;
        hand.Add<ColliderEvent>();
        var coin = Thing("Coin").Add<CollisionCallDelegate>();
        coin.OnActivateMethod = sender => log.Add(sender.Owner.Name);
        // This object has the component but no method, and the next one lacks the component. The
        // hand touches both, which must neither log anything nor raise an error.
        Thing("Deaf").Add<CollisionCallDelegate>();
        Thing("Stone");
        Frames(3);
        Assert.Equal(["Coin"], log);
        Assert.Empty(Errors);

        static SceneObject Thing(string name)
        {
            var thing = new SceneObject(name);
            thing.Add<BoxCollider>();
            return thing;
        }
    }
}
