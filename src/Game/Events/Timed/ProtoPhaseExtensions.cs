namespace Shopvane;

/// <summary>Tells how far the player is with a part of an event.</summary>
public static class ProtoPhaseExtensions
{
    /// <summary>How much is done of all tasks together, each counted in full at most.</summary>
    public static int CountDone(this ProtoPhase? phase) => phase?.quest?.tasks.Sum(static task => Math.Min(task.runtimeProgress, task.amount)) ?? 0;

    public static int CountAll(this ProtoPhase? phase) => phase?.quest?.tasks.Sum(static task => task.amount) ?? 0;

    /// <summary>Whether the player has the part's prize.</summary>
    public static bool IsCollected(this ProtoPhase phase) => phase.quest is { runtimeState: ProtoQuestState.Complete };

    /// <summary>
    /// Whether everything was done, for an event that is over. The task that ends with the time counts as done, as the game may have been closed then.
    /// </summary>
    public static bool IsEarned(this ProtoPhase phase) =>
        phase.quest?.tasks.All(static task => task.type == QuestTaskType.CompleteWhenTimeIsUp || WQQuestManager.CheckTask(task)) != false;

    /// <summary>The rewards before the end of the part that can be taken now.</summary>
    public static IEnumerable<ProtoEventIntermediateReward> Reached(this ProtoPhase phase) =>
        (phase.intermediateRewards ?? []).Where(reward => !reward.runtimeClaimed && phase.CountDone() >= reward.itemCountRequired);

    /// <summary>The item and the amount of a reward. Coins grow with the player.</summary>
    public static KeyValuePair<string, int> Prize(this ProtoEventIntermediateReward reached) =>
        new(reached.reward!.item!, DailyCoins.RoundGrown(reached.reward.item!, reached.reward.amount));

    /// <summary>Hands out the rewards that can be taken now.</summary>
    /// <returns>Whether there were any.</returns>
    public static bool TakeReached(this ProtoPhase phase, Vector3 from)
    {
        var reached = phase.Reached().ToList();
        foreach (var reward in reached)
        {
            WQEventManager.ClaimIntermediateReward(reward);
            var (item, amount) = reward.Prize();
            Prizes.Give(item, amount, "EventPhase", from);
        }
        return reached.Count > 0;
    }
}
