namespace Shopvane;

/// <summary>The visits that are planned together.</summary>
public class MarketStarNpcTask
{
    /// <summary>The row of the table; -1 for none.</summary>
    public int index = -1;
    public List<MarketStarNpcTaskItem> taskList = [];
}
