namespace Shopvane;

/// <summary>A cell that knows what it stands for.</summary>
public abstract class GridItemCreatorCellBase<TParam> : Component
{
    protected TParam m_param;

    public virtual TParam GetGridItemCreatorParam() => m_param;

    /// <summary>Shows it.</summary>
    public virtual void GridItemCellSetUp(TParam parameter) => m_param = parameter;
}
