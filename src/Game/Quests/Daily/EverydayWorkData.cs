using System.Globalization;

namespace Shopvane;

/// <summary>What the player did on one day.</summary>
public class EverydayWorkData
{
    private const int NotReached = -1, Reached = 0, Claimed = 1;

    /// <summary>The day, as its midnight.</summary>
    public DateTime data;

    public int point;

    /// <summary>How often each kind of work was done.</summary>
    public readonly int[] tasks = new int[(int)EverydayWorkType.End];

    public readonly HashSet<int> claimed = [];

    /// <summary>The friends who were visited.</summary>
    public List<string> visitList = [];

    /// <summary>The numbers of chests that were reached on earlier days but not opened.</summary>
    public List<string> left = [];

    public bool CanClaim(EverydayWorkReward reward) => point >= reward.needPoint && !claimed.Contains(reward.id);

    /// <inheritdoc cref="SavedRecord.Exchange"/>
    public void Exchange(SavedFields fields)
    {
        data = DateTime.TryParse(fields.Value("data", data.ToString(CultureInfo.InvariantCulture)), CultureInfo.InvariantCulture, out var day) ? day : default;
        point = int.TryParse(fields.Value("point", $"{point}"), out var points) ? points : 0;
        for (var type = 1; type < tasks.Length; type++)
            tasks[type] = fields.Value("task" + type, tasks[type]);
        foreach (var reward in EverydayWorkConfigManager.instance.workReward)
            if (fields.Value("taskRwdGet" + reward.id, claimed.Contains(reward.id) ? Claimed : CanClaim(reward) ? Reached : NotReached, NotReached) == Claimed)
                claimed.Add(reward.id);
        visitList = fields.Texts("visitNeigborHomeList", visitList);
        left = fields.Texts("left", left);
    }
}
