namespace Shopvane;

/// <summary>A cell of a grid, made for one item. Cells that are sorted also say how they compare.</summary>
public abstract class GridItemCreatorCellBase<TParam> : Component
{
    [Runtime]
    public TParam m_param;

    public virtual TParam GetGridItemCreatorParam() => m_param;

    /// <summary>Shows the item.</summary>
    public virtual void GridItemCellSetUp(TParam param) => m_param = param;
}
