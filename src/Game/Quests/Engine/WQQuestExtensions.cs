namespace Shopvane;

/// <summary>A quest's pay, and its time limits. With a duration of 0 it has none.</summary>
public static class WQQuestExtensions
{
    private const long LastDay = 86400;

    /// <summary>The rewards as they are paid now: small amounts of coins grow with the player.</summary>
    public static List<MainTaskReward> Pay(this ProtoQuest quest) =>
        [.. quest.rewards.Select(static reward => new MainTaskReward(reward.Id, DailyCoins.PayWell(reward.Id, reward.amount)))];

    /// <summary>When the quest expires, in Unix seconds; 0 for never. A duration counts from the quest's start or, until then, from now.</summary>
    public static long expires(this ProtoQuest quest) => quest.durationSeconds switch
    {
        > 0 => (quest.runtimeStartTime > 0 ? quest.runtimeStartTime : WQTime.CurrentUnix()) + quest.durationSeconds,
        0 => 0,
        _ => quest.finishBy.EvaluateOrDefault(0L),
    };

    public static bool expired(this ProtoQuest quest) => quest.durationSeconds != 0 && quest.expires() < WQTime.CurrentUnix();

    public static bool almostExpired(this ProtoQuest quest) =>
        quest.durationSeconds != 0 && quest.expires() - WQTime.CurrentUnix() is >= 0 and < LastDay;

    /// <summary>Whether the quest's last day has passed, whatever its duration.</summary>
    public static bool finished(this ProtoQuest quest) => quest.finishBy.EvaluateOrDefault(0L) < WQTime.CurrentUnix();

    public static bool timeValid(this ProtoQuest quest)
    {
        if (quest.durationSeconds == 0)
            return true;
        var now = WQTime.CurrentUnix();
        return now >= quest.startAfter.EvaluateOrDefault(now)
            && (quest.runtimeStartTime > 0 || now <= quest.startBy.EvaluateOrDefault(now))
            && !quest.expired();
    }
}
