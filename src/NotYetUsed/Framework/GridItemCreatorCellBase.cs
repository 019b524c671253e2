namespace Shopvane;

/// <summary>A cell that knows what it shows.</summary>
public abstract class GridItemCreatorCellBase<TParam> : Component
{
    protected TParam m_param;

    public virtual TParam GetGridItemCreatorParam() => m_param;

    /// <summary>Shows what the parameter stands for.</summary>
    public virtual void GridItemCellSetUp(TParam parameter) => m_param = parameter;
}
