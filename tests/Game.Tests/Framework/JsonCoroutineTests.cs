/*
 * Checks that JSON can be written in slices over several frames, and that a change to the data in
 * between ends the writing with an error. Slow values move the manual clock, so the slices don't
 * depend on the computer's speed.
 */
using QX.Vdk;

namespace Shopvane.FrameworkTests;

public sealed class JsonCoroutineTests : GameTest
{
    /// <summary>A value that takes a millisecond to write.</summary>
    private sealed class Slow(ManualClock clock)
    {
        public override string ToString()
        {
            clock.Advance(0.001);
            return "slow";
        }
    }

    [Fact]
    public void WritingTakesFiveMillisecondsPerFrameAndFailsIfDataChanges()
    {
        var tree = new OrderedMap();
        for (var i = 0; i < 22; i++)
            tree[$"{i}"] = new Slow(Now);
        var writer = new JsonCoroutine.Serializer(tree);
        var writing = writer.Serialize();
        // The last slice ends with MoveNext returning false, so counting starts at 1: 22 ms at 5
        // ms per frame make four pauses and five frames.
        var frames = 1;
        for (; writing.MoveNext(); frames++)
            Assert.Null(writing.Current);
        Assert.Equal((5, Json.Write(tree)), (frames, writer.Builder.ToString()));

        NoticesThat(() => tree["late"] = 1L, tree);
        var list = new List<object?> { tree, 1L };
        NoticesThat(() => list.RemoveAt(1), list);
    }

    private static void NoticesThat(Action change, object tree)
    {
        var writing = new JsonCoroutine.Serializer(tree).Serialize();
        // The first step must stop midway, which the slow tree ensures, or the change would come
        // too late to be noticed. The error arrives as the last Current value instead of being
        // thrown.
        writing.MoveNext();
        change();
        while (writing.MoveNext() && writing.Current is null) { }
        Assert.IsType<InvalidOperationException>(writing.Current);
        Assert.False(writing.MoveNext());
    }
}
