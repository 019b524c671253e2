namespace Shopvane;

/// <summary>How far the player is with a part of an event.</summary>
public static class ProtoPhaseExtensions
{
    /// <summary>What is done of all its tasks together, each at most in full.</summary>
    public static int CountDone(this ProtoPhase? phase) => phase?.quest?.tasks.Sum(static task => Math.Min(task.runtimeProgress, task.amount)) ?? 0;

    public static int CountAll(this ProtoPhase? phase) => phase?.quest?.tasks.Sum(static task => task.amount) ?? 0;

    /// <summary>The player has its prize.</summary>
    public static bool IsCollected(this ProtoPhase phase) => phase.quest is { runtimeState: ProtoQuestState.Complete };

    /// <summary>Once the event is over: all was done. Nobody may have been there when the time was up.</summary>
    public static bool IsEarned(this ProtoPhase phase) =>
        phase.quest?.tasks.All(static task => task.type == QuestTaskType.CompleteWhenTimeIsUp || WQQuestManager.CheckTask(task)) != false;

    /// <summary>Coins on the way that can be taken now.</summary>
    public static IEnumerable<ProtoEventIntermediateReward> Reached(this ProtoPhase phase) =>
        (phase.intermediateRewards ?? []).Where(reward => !reward.runtimeClaimed && phase.CountDone() >= reward.itemCountRequired);

    /// <summary>More coins for who earns more.</summary>
    public static KeyValuePair<string, int> Prize(this ProtoEventIntermediateReward reached) =>
        new(reached.reward!.item!, DailyCoins.RoundGrown(reached.reward.item!, reached.reward.amount));

    /// <summary>Gives what can be taken now.</summary>
    /// <returns>Whether there was any.</returns>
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
