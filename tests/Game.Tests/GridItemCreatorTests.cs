/*
 * Checks how a grid creator turns a list of numbers into named cells. The constructor builds a
 * panel with a grid, a template cell and a button, and puts the creator on the panel. Tests
 * replace the items, call the creator, step a frame and compare the names of the active children
 * in order.
 */
namespace Shopvane.Tests;

public sealed class GridItemCreatorTests : IDisposable
{
    private readonly SceneObject grid;
    private readonly NumberGrid creator;

    public GridItemCreatorTests()
    {
        TypeRegistry.Add(typeof(WQAssetManager).Assembly);
        App.Begin();
        grid = new SceneObject("Grid", new SceneObject("Panel"));
        grid.Add<Grid>();
        new SceneObject("Cell", grid).Add<NumberCell>();
        var button = new SceneObject("Add", grid);
        creator = grid.Parent!.Add<NumberGrid>();
        creator.GridObj = grid;
        // The button has to stay behind the cells, however many are added later.
        creator.KeepLastSibling = [button];
    }

    public void Dispose() => App.Shutdown();

    [Fact]
    public void CellsFollowTheItems()
    {
        creator.items = [3, 1, 2];
        creator.CreateGrid(sort: true);
        creator.CreateSingleItem(0, sort: true);
        App.Frame(0.02f);
        Assert.Equal("0 1 2 3 Add", Shown());

        creator.DeleteSingleItem(2);
        // There is no cell for 9, so this must change nothing.
        creator.DeleteSingleItem(9);
        App.Frame(0.02f);
        Assert.Equal("0 1 3 Add", Shown());

        creator.items = [7];
        // Without clearing, the 7 joins the cells that are there. The plain call below replaces
        // them all.
        creator.CreateGrid(clearAll: false);
        App.Frame(0.02f);
        Assert.Equal("0 1 3 7 Add", Shown());

        creator.CreateGrid();
        App.Frame(0.02f);
        Assert.Equal("7 Add", Shown());
        // Three grids were created by now, but registering happens just once.
        Assert.Equal(1, creator.registered);
    }

    [Fact]
    public void TheGridSettlesOneFrameLater()
    {
        creator.items = [1, 2];
        var cells = creator.CreateGrid();
        Assert.NotEqual(cells[0].Owner.LocalPosition, cells[1].Owner.LocalPosition);
        App.Frame(0.02f);
        App.Frame(0.02f);
        Assert.NotEqual(cells[0].Owner.LocalPosition, cells[1].Owner.LocalPosition);
        // The creator sits on this panel, so a late call must not throw, neither at once nor in
        // the two frames after.
        EngineObject.Destroy(grid.Parent);
        creator.CreateGrid();
        App.Frame(0.02f);
        App.Frame(0.02f);
    }

    private string Shown() => string.Join(" ", grid.Children.ToList().Where(c => c.Active).Select(c => c.Name));

    private sealed class NumberCell : GridItemCreatorCellBase<int>, IComparable<NumberCell>
    {
        public int CompareTo(NumberCell? other) => m_param.CompareTo(other!.m_param);

        public override void GridItemCellSetUp(int param)
        {
            base.GridItemCellSetUp(param);
            // The name carries the number, which lets Shown compare cells as text.
            Owner.Name = param.ToString();
        }
    }

    private sealed class NumberGrid : GridItemCreator<NumberCell, int>
    {
        public int[] items = [];
        public int registered;

        protected override IEnumerable<int> createIenumerator() => items;

        protected override void Register() => registered++;
    }
}
