/*
 * Fills a grid from a sequence of numbers, then inserts, removes and refills, comparing the
 * scene's children with the item list. Numbers supplies the values; NumberCell names its object
 * after its value and sorts by it.
 */
namespace Shopvane.NotYetUsedTests;

public sealed class CellListTests : GameTest
{
    [Fact]
    public void AddingAndRemovingCellsKeepsTheButtonAtTheEnd()
    {
        var grid = new SceneObject("Grid");
        grid.Add<Grid>();
        new SceneObject("Template", grid).Add<NumberCell>();
        var list = new SceneObject("List").Add<Numbers>();
        (list.GridObj, list.KeepLastSibling) = (grid, [new SceneObject("More", grid)]);
        list.CreateGrid();
        list.CreateSingleItem(2, sort: true);
        list.DeleteSingleItem(5);
        // Sorted insertion gives 1, 2, 3, 5 and the first removal leaves 1, 2, 3. No cell holds 9,
        // so this call must change nothing.
        list.DeleteSingleItem(9);
        Frames(3);
        Assert.Equal(["Template", "1", "2", "3", "More"], grid.Children.ToList().ConvertAll(static child => child.Name));
        Assert.Equal((true, null), (list.ContainsItem(2) == list.itemList[1], list.ContainsItem(5)));
        Assert.Equal(200f, grid.Children[3].LocalPosition.X);
        // Refilling replaces the cells and follows the sequence's own order, not the sorted one.
        list.CreateGrid();
        Assert.Equal([3, 1, 5], list.itemList.Select(static cell => cell.GetGridItemCreatorParam()));
    }

    private sealed class Numbers : GridItemCreator<NumberCell, int>
    {
        protected override IEnumerable<int> createIenumerator() => [3, 1, 5];
    }

    private sealed class NumberCell : GridItemCreatorCellBase<int>, IComparable<NumberCell>
    {
        public int CompareTo(NumberCell? other) => m_param - other!.m_param;

        public override void GridItemCellSetUp(int parameter)
        {
            base.GridItemCellSetUp(parameter);
            Owner.Name = $"{parameter}";
        }
    }
}
