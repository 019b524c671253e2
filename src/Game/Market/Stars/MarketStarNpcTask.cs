namespace Shopvane;

/// <summary>The visits that are planned together.</summary>
public class MarketStarNpcTask
{
    /// <summary>The row of the table; -1 for none.</summary>
    public int index = -1;
    public List<MarketStarNpcTaskItem> taskList = [];

    /// <summary>The visits of stars whom the player knows and who haven't set out yet.</summary>
    public IEnumerable<MarketStarNpcTaskItem> Expected => taskList.Where(static visit => visit.isUnlocked && visit.TaskState <= StarNpcTaskState.PreRuning);
}
