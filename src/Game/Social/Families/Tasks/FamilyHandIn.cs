using System.Globalization;

namespace QXFamily;

/// <summary>
/// Hands in what a task of the family asks for. It is only taken and rewarded once the server has counted it: with its answer, or else when the server next
/// tells of the tasks.
/// </summary>
public static class FamilyHandIn
{
    /// <summary>
    /// Saves what was handed in, until it is taken: "TASK|LEFT|ITEM|AMOUNT|NUMBER". LEFT is how often the player could still hand in something
    /// before. Once there was an answer, the request's NUMBER is left out.
    /// </summary>
    private const string Asked = "Family_HandIn";

    /// <param name="item">A piece of what is wanted, or the gems in its place.</param>
    /// <param name="place">Where the reward comes out. It may be gone by then.</param>
    /// <param name="accepted">Called when the family has counted it.</param>
    public static void Send(FamilyTask task, string item, int amount, Component? place, Action? accepted = null)
    {
        // A player who tries again because no answer came hands in the same piece, which the server knows by its number.
        var number = Prefs.GetString(Asked).Split('|') is [var type, _, _, _, var last] && type == $"{task.taskType}" ? last : Rng.StrongId();
        // The window with this task may be older than the server's last news of it.
        var asked = $"{task.taskType}|{Find($"{task.taskType}")?.numPersubmit ?? 0}|{item}|{amount}";
        Prefs.SetString(Asked, $"{asked}|{number}");
        FamilyHelper.Send(NetProtocols.C_UI_ALLY_TASK_COMMIT, _ =>
        {
            Settle(place != null ? place.Owner.Position : Vector3.Zero);
            // If this was only the news that the server sends after each sale, it counts the piece a moment later. The next piece gets another number.
            if (Prefs.HasKey(Asked))
                Prefs.SetString(Asked, asked);
            WQEngineNotifications.RaiseSound("sndFamilyTask");
            accepted?.Invoke();
        }, null, "bs", task.taskType, number);
    }

    /// <summary>Takes what was handed in and gives the reward, if the family has counted it and that wasn't done yet.</summary>
    internal static void Settle(Vector3 from)
    {
        if (Prefs.GetString(Asked).Split('|') is not [var type, var left, var item, var amount, ..]
            || Find(type) is not { } now
            || now.numPersubmit >= int.Parse(left, CultureInfo.InvariantCulture))
            return;
        Prefs.DeleteKey(Asked);
        InventoryHelper.Currency?.Remove(item, int.Parse(amount, CultureInfo.InvariantCulture), "FamilyTaskItem");
        Prizes.Give(FamilyConfManager.getTaskConf(now.taskType)?.Rewards ?? [], "FamilyTaskItem", from);
        // Shows the tasks again: when they came, the player still had this piece, and could have handed in another.
        FamilyInfoMgr.Instance.openTaskCallback?.Invoke(FamilyInfoMgr.Instance.mFamilyTask);
        WQGameManager.RequestSaveUserBlob();
    }

    private static FamilyTask? Find(string type) => FamilyInfoMgr.Instance.mFamilyTask.Find(task => $"{task.taskType}" == type);
}
