/*
 * Tests two lists that reuse a few cells for many rows: one fetches rows of equal height in
 * blocks, the other fetches all rows at once and stacks differing heights. The constructor builds
 * the shared panel, content and inactive template. Stream or the test itself then adds a data
 * source and a list to an inactive holder and activates it. Scroll moves the content in small
 * steps, and the nested row classes record what was fetched and filled.
 */
using System.Globalization;
using System.Numerics;

namespace Shopvane.NotYetUsedTests;

/// <summary>Lists that only create cells for the visible rows. Here the list is 100 units high, and each row 20.</summary>
public sealed class LongListTests : GameTest
{
    private readonly DraggablePanel drag;
    private readonly SceneObject cards, template;

    public LongListTests()
    {
        cards = new SceneObject("Cards", new SceneObject("List"));
        cards.Add<Grid>().cell = new Vector2(100f, 20f);
        var list = cards.Parent!;
        list.Add<Panel>().clip = new Rect(-50f, -50f, 100f, 100f);
        drag = list.Add<DraggablePanel>();
        drag.content = cards;
        // These tests move the content themselves.
        drag.Enabled = false;
        template = new SceneObject("Cell") { Active = false };
    }

    [Fact]
    public void RowsAreFetchedInBlocksAndOnlyThoseInViewHaveCells()
    {
        var (rows, panel, _) = Stream<Rows>();
        Assert.Equal(["0+20"], rows.Asked);
        Assert.Equal(20, panel.GetVisibleCells().Count);

        // At 20 units per row, 400 is where row 20 begins, the first row of the second block.
        Scroll(400f);
        Assert.Equal(["0+20", "20+20"], rows.Asked);
        Assert.Contains("0020", rows.Filled);
        Assert.Equal(20, panel.GetVisibleCells().Count);
        // A reused cell must match its row in both name and place: row 20 lies at -400.
        Assert.All(panel.GetVisibleCells(), cell => Assert.Equal(-20f * int.Parse(cell.Name, CultureInfo.InvariantCulture), cell.LocalPosition.Y));

        Scroll(4000f);
        // Rows are counted once however often they are filled, so 100 means that scrolling down
        // passed through every block.
        Assert.Equal(100, rows.Filled.Count);
        Scroll(0f);
        Assert.Equal("0000", panel.GetVisibleCells()[0].Name);
    }

    [Fact]
    public void ALateAnswerForAListThatWasResetIsIgnored()
    {
        var (rows, _, manager) = Stream<LateRows>();
        manager.Reset(clearGrid: true);
        // This answer belongs to the fetch made before the reset. The reset itself has already
        // asked again, which is why a second answer is available below.
        rows.Answers[0]("old");
        Assert.Empty(rows.Filled);
        rows.Answers[1]("new");
        Assert.Equal(["new"], rows.Filled.Distinct());
    }

    [Fact]
    public void RowsOfDifferentHeightsAreStackedBelowEachOther()
    {
        // The holder stays inactive until its fields are set, so the list does not start without a
        // grid or a template.
        var holder = new SceneObject("Leaders") { Active = false };
        var rows = holder.Add<Rows>();
        var panel = holder.Add<WQSimpleStreamingScrollPanel>();
        (panel.Grid, panel.DragPanel, panel.CellTemplate) = (cards, drag, template);
        holder.Active = true;
        Frames(3);
        // Heights of 40, 25, 25 and 40 put the rows at 0, 40, 65 and 90. Row 4 would begin at 130,
        // below the view of 100.
        Assert.Equal(["0000", "0001", "0002", "0003"], Cells());
        Assert.Equal(-40f, cards.Children[1].LocalPosition.Y);

        Scroll(900f);
        // Three rows take 90 units, so row 30 begins at 900 and rows 30 to 33 fill the view up to
        // 1000. The others are neighbours that keep their cells.
        Assert.Equal(["0028", "0029", "0030", "0031", "0032", "0033", "0034"], Cells());
        rows.Count = 0;
        panel.Clear();
        Frames(2);
        Assert.Empty(Cells());

        // Sorted by name, so that the order of reused cells among the children does not matter.
        string[] Cells() => [.. cards.Children.ToList().Select(static cell => cell.Name).Order()];
    }

    /// <summary>Builds a list that fetches its rows in blocks, starting after its first frames.</summary>
    private (T Rows, WQStreamingScrollPanel Panel, WQStreamingScrollPanelDataManager Manager) Stream<T>() where T : Component, new()
    {
        var holder = new SceneObject("Friends") { Active = false };
        var rows = holder.Add<T>();
        var panel = holder.Add<WQStreamingScrollPanel>();
        (panel.Grid, panel.DragPanel, panel.initialVirtualWidth) = (cards.Get<Grid>()!, drag, 1);
        var manager = holder.Add<WQStreamingScrollPanelDataManager>();
        (manager.StreamingPanel, manager.CellTemplate) = (panel, template);
        holder.Active = true;
        Frames(2);
        return (rows, panel, manager);
    }

    private void Scroll(float to)
    {
        for (var i = 0; i < 200 && drag.Scrolled.Y != to; i++)
        {
            // At most 60 units per frame, three rows of the even list, so that blocks are fetched
            // on the way instead of being jumped over.
            cards.LocalPosition = cards.LocalPosition with { Y = drag.Scrolled.Y + Math.Clamp(to - drag.Scrolled.Y, -60f, 60f) };
            Frames();
        }
    }

    /// <summary>Rows whose server answers when the test wants it to.</summary>
    private sealed class LateRows : Component, IWQStreamingScrollPanel
    {
        public readonly List<Action<string>> Answers = [];
        public readonly List<string> Filled = [];

        /// <summary>
        /// Only stores the answer. When a test calls it, the given text fills the whole block that
        /// was asked for at that time.
        /// </summary>
        public void PerformFetch(int fetchOffset, int fetchLimit, FetchDataCallback callback) =>
            Answers.Add(row => callback(fetchOffset, fetchLimit, [.. Enumerable.Repeat(row, fetchLimit)]));

        public void PopulateCell(SceneObject cell, object data) => Filled.Add((string)data);
    }

    /// <summary>A hundred rows, every third of them slightly higher.</summary>
    private sealed class Rows : Component, IWQStreamingScrollPanel, IWQSimpleStreamingScrollPanel
    {
        public readonly List<string> Asked = [];
        public readonly HashSet<string> Filled = [];
        public int Count = 100;

        public void PerformFetch(int fetchOffset, int fetchLimit, FetchDataCallback callback)
        {
            Asked.Add($"{fetchOffset}+{fetchLimit}");
            // The clamp shortens the last block and gives an empty one past the end: with 100
            // rows, offset 100 yields nothing.
            callback(fetchOffset, fetchLimit, [.. Enumerable.Range(fetchOffset, Math.Clamp(Count - fetchOffset, 0, fetchLimit)).Cast<object>()]);
        }

        public void PerformFetch(Action<IReadOnlyList<object>?> callback) => callback([.. Enumerable.Range(0, Count).Cast<object>()]);

        public float CellDim(object data) => (int)data % 3 == 0 ? 40f : 25f;

        public void PopulateCell(SceneObject cell, object data) => Filled.Add(cell.Name);
    }
}
