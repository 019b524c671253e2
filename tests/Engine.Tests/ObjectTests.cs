/*
 * Pins the life of scene objects and components: the order of their steps, copying, destruction,
 * messages, poses and lookup. Most tests put a Recorder on an object, act, and compare what it
 * wrote. Its list is static, so the constructor empties it before each test, and Steps empties it
 * again at each reading. Destroy takes full effect only in a later frame, which is why some tests
 * check both before and after Frames.
 */
using System.Numerics;

namespace Shopvane.Tests;

public class ObjectTests : EngineTest
{
    public ObjectTests() => Recorder.Steps.Clear();

    [Fact]
    public void LifecycleStepsRunInOrderAndStartWaitsForTheFirstFrame()
    {
        var c = new SceneObject("A").Add<Recorder>();
        Assert.Equal("Attached Awake OnEnable", Steps());
        // The tag is set only now, so the first three steps were written without it.
        c.Tag = "a.";
        Frames();
        Assert.Equal("a.Start a.FixedUpdate a.Update a.LateUpdate", Steps());
        c.Enabled = false;
        Frames();
        Assert.Equal("a.OnDisable", Steps());
        App.Shutdown();
        // The component is already disabled, so no second OnDisable comes before OnDestroy.
        Assert.Equal("a.Pause a.Quit a.OnDestroy", Steps());
    }

    [Fact]
    public void AnInactiveObjectAwakesOnlyWhenFirstActivated()
    {
        var o = new SceneObject("A") { Active = false };
        o.Add<Recorder>();
        Frames();
        Assert.Equal("Attached", Steps());
        o.Active = true;
        Assert.Equal("Awake OnEnable", Steps());
    }

    [Fact]
    public void AWholeTreeIsAttachedBeforeAnyOfItAwakes()
    {
        var template = SceneObject.CreateDetached("T");
        template.Add<Recorder>().Tag = "1.";
        var child = SceneObject.CreateDetached("C", template);
        child.Add<Recorder>().Tag = "2.";
        // Detached objects run no steps, so a template stays silent until it is copied.
        Assert.Equal("", Steps());

        EngineObject.Instantiate(template);

        Assert.Equal("1.Attached 2.Attached 1.Awake 2.Awake 1.OnEnable 2.OnEnable", Steps());
    }

    [Fact]
    public void ACopyRefersToItsOwnChildrenAndHasItsOwnLists()
    {
        var original = new SceneObject("Box") { LocalPosition = new Vector3(1, 2, 3), Layer = "UI", Tag = "t" };
        var child = new SceneObject("Inner", original);
        var outside = new SceneObject("Outside");
        var inner = original.Add<Recorder>();
        inner.Partner = child;
        inner.Words = ["a"];
        // One partner lies inside the copied tree and one outside: the first must be replaced by
        // its copy, the second kept.
        child.Add<Recorder>().Partner = outside;

        // The callback runs once the copy has its "(Clone)" name, so the "!" ends up behind it.
        var copy = EngineObject.Instantiate(original, prepare: c => c.Name += "!");

        var copied = copy.Get<Recorder>()!;
        Assert.Equal(("Box(Clone)!", new Vector3(1, 2, 3), "UI", "t"), (copy.Name, copy.LocalPosition, copy.Layer.Name, copy.Tag));
        Assert.Same(copy.Find("Inner"), copied.Partner);
        Assert.Same(outside, copy.Find("Inner")!.Get<Recorder>()!.Partner);
        // If the copy shared the list, the original would now hold two words.
        copied.Words!.Add("b");
        Assert.Single(inner.Words);
    }

    [Fact]
    public void CopyingAComponentReturnsItsCopyEvenIfASiblingIsBeingDestroyed()
    {
        var o = new SceneObject("A");
        var ending = o.Add<Recorder>();
        var original = o.Add<Recorder>();
        original.Tag = "original";
        o.Add<Recorder>();
        // The component is only marked here and still sits on the object. If the copy left it out
        // but the result were looked up by the old position, 1, the third component with its blank
        // tag would come back.
        EngineObject.Destroy(ending);

        Assert.Equal("original", EngineObject.Instantiate(original).Tag);
    }

    [Fact]
    public void ADestroyedObjectEqualsNullOnlyAfterOnDestroyHasRun()
    {
        var o = new SceneObject("A");
        var child = new SceneObject("B", o);
        var c = child.Add<Recorder>();
        bool? aliveInside = null;
        // Other steps keep the earlier value, so only what OnDestroy saw is tested.
        c.On = (me, step) => aliveInside = step == "OnDestroy" ? o != null && me != null : aliveInside;
        object boxed = child;

        EngineObject.Destroy(o);
        // Until the frame ends the object still counts as alive, yet lookup by name already passes
        // over it.
        Assert.True(o != null);
        Assert.Null(SceneObject.FindActive("B"));
        Frames();

        Assert.True(aliveInside);
        Assert.True(o == null);
        Assert.True(c == null);
        // On a variable of type object, == compares plain references and would not notice the
        // destruction; Alive turns a destroyed object into a real null.
        Assert.Null(boxed.Alive());
    }

    [Fact]
    public void TheStaticInstanceIsClearedOnlyWhenThatInstanceIsDestroyed()
    {
        // Both set Instance as they are attached, so it refers to the second one. Destroying the
        // first must leave it alone.
        var first = new SceneObject("A").Add<TheOne>();
        var second = new SceneObject("B").Add<TheOne>();

        EngineObject.DestroyNow(first.Owner);
        Assert.Same(second, TheOne.Instance);
        EngineObject.DestroyNow(second.Owner);
        // "is null" goes past the overloaded ==, so this proves that the field itself was cleared
        // and does not just hold a destroyed object.
        Assert.True(TheOne.Instance is null);
    }

    [Fact]
    public void AnObjectMarkedForDestructionIsNoLongerListedAsAChild()
    {
        var parent = new SceneObject("P");
        var children = Enumerable.Range(0, 3).Select(i => new SceneObject("C" + i, parent)).ToList();

        // No frame follows: the child has to leave the list at once, and the later one moves up
        // from index 2 to 1.
        EngineObject.Destroy(children[1]);

        Assert.Equal(2, parent.Children.Count);
        Assert.Same(children[2], parent.Children[1]);
        Assert.Null(parent.Find("C1"));
    }

    [Fact]
    public void AnExceptionInOneComponentIsLoggedAndDoesNotStopOthers()
    {
        var bad = new SceneObject("Bad").Add<Recorder>();
        bad.On = (_, step) =>
        {
            if (step == "Update")
                throw new InvalidOperationException("broken");
        };
        new SceneObject("Good").Add<Recorder>().Tag = "good.";

        Frames();

        Assert.Contains("good.Update", Recorder.Steps);
        Assert.Contains(Errors, e => e.Contains("/Bad") && e.Contains("broken"));
    }

    [Fact]
    public void SendMessageCallsOnlyMarkedMethods()
    {
        var o = new SceneObject("A");
        o.Add<Recorder>();
        // Throws away the steps of attaching, so that only the messages are compared below.
        Steps();

        o.SendMessage("Say", "hello");
        // A name that no component has is passed over in silence, whereas an unmarked method is an
        // error and is not called.
        o.SendMessage("Missing");
        Assert.Empty(Errors);
        o.SendMessage("Unmarked");

        Assert.Equal("hello", Steps());
        Assert.Single(Errors);
    }

    [Fact]
    public void ReparentingKeepsTheWorldPose()
    {
        var a = new SceneObject("A") { LocalPosition = new Vector3(10, 0, 0), LocalScale = new Vector3(2), LocalEuler = new Vector3(0, 90, 0) };
        var b = new SceneObject("B") { LocalPosition = new Vector3(3, 4, 5) };

        b.SetParent(a);

        Assert.True(Vector3.Distance(new Vector3(3, 4, 5), b.Position) < 1e-4f);
        // The parent is scaled by 2, so the local scale has to become 0.5 for the world scale to
        // stay 1.
        Assert.True(Vector3.Distance(Vector3.One, b.WorldScale) < 1e-4f);
        // A turn by 90 degrees about Y makes "forward" point to the right.
        Assert.True(Vector3.Distance(Vector3.UnitX, a.Forward) < 1e-4f);
        Assert.Equal(90f, a.Euler.Y, 3);
        a.LocalScale = new Vector3(0, 1, 1);
        // A scale of 0 cannot be undone by dividing; the axis gives 0, not infinity or NaN.
        Assert.Equal(0f, a.ToLocal(new Vector3(5, 5, 5)).X);
    }

    [Fact]
    public void ObjectsAreFoundByNameAndPathOnlyWhileActive()
    {
        var root = new SceneObject("Root");
        var child = new SceneObject("Child", root);

        Assert.Same(child, SceneObject.FindActive("Child"));
        Assert.Same(child, SceneObject.FindActive("/Root/Child"));
        child.Name = "Other";
        Assert.Null(SceneObject.FindActive("Child"));
        root.Active = false;
        Assert.Null(SceneObject.FindActive("Other"));
    }

    private static string Steps()
    {
        var text = string.Join(' ', Recorder.Steps);
        Recorder.Steps.Clear();
        return text;
    }

    private sealed class TheOne : Component
    {
        public static TheOne? Instance { get; private set; }

        public override void Attached() => Instance = this;
    }
}
