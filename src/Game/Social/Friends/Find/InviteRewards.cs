namespace Shopvane;

/// <summary>The rewards for inviting others: which of them the player has earned and collected.</summary>
public static class InviteRewards
{
    private const string Received = "QxReceiveInvite";

    private static readonly PerGame<int> came = new(static () => 0);

    /// <summary>How many players have come because this one has invited them.</summary>
    public static int Came => came.Value;

    public static List<InviteReward> Ladder => IAPManager_New.InviteRewardList;

    /// <summary>For each reward, 1 if the player has collected it.</summary>
    public static int[] Collected
    {
        get
        {
            var saved = Json.Read(Prefs.GetString(Received)) as List<object?> ?? [];
            return [.. Ladder.Select((_, step) => step < saved.Count && saved[step] is 1L ? 1 : 0)];
        }
    }

    /// <summary>Asks the publisher how many have come by now.</summary>
    public static void Ask(Action? done = null) => GameCenter.Sdk?.getInviteFriendAmount(answer =>
    {
        came.Value = SavedValue.Read(Json.ReadMap(answer) ?? [], "data", Came);
        done?.Invoke();
    });

    /// <summary>The rewards that can be collected, for the book.</summary>
    public static IEnumerable<Deed> Deeds()
    {
        var collected = Collected;
        return Ladder.Index().Where(step => collected[step.Index] == 0 && step.Item.invite <= Came).Select(static step =>
            new Deed($"invite_{step.Index}", "1f91d", GameText.Of("invite_total", step.Item.invite), step.Item.invite, step.Item.invite)
            {
                Rewards = [(step.Item.itemId, step.Item.GrownAmount)], Collect = place => Collect(step.Index, place.Position),
            });
    }

    /// <summary>Gives a reward, if it was earned and not collected yet.</summary>
    public static void Collect(int step, Vector3 from)
    {
        var info = Collected;
        if (info[step] == 1 || Ladder[step].invite > Came)
            return;
        info[step] = 1;
        Prefs.SetString(Received, Json.Write(info.Select(static object? (one) => (long)one).ToList()));
        Prizes.Give(Ladder[step].itemId, Ladder[step].GrownAmount, "inviteReward", from);
        WQGameManager.RequestSaveUserBlob();
    }
}
