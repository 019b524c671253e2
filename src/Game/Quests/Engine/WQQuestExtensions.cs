namespace Shopvane;

/// <summary>A quest's pay, and its time. Without a duration it has no limits of any kind.</summary>
public static class WQQuestExtensions
{
    private const long LastDay = 86400;

    /// <summary>What it pays now.</summary>
    public static List<MainTaskReward> Pay(this ProtoQuest quest) =>
        [.. quest.rewards.Select(static reward => new MainTaskReward(reward.Id, DailyCoins.PayWell(reward.Id, reward.amount)))];

    /// <summary>In Unix seconds. A duration runs from the quest's start, so until then from now.</summary>
    public static long expires(this ProtoQuest quest) => quest.durationSeconds switch
    {
        > 0 => (quest.runtimeStartTime > 0 ? quest.runtimeStartTime : WQTime.CurrentUnix()) + quest.durationSeconds,
        0 => 0,
        _ => quest.finishBy.EvaluateOrDefault(0L),
    };

    public static bool expired(this ProtoQuest quest) => quest.durationSeconds != 0 && quest.expires() < WQTime.CurrentUnix();

    public static bool almostExpired(this ProtoQuest quest) =>
        quest.durationSeconds != 0 && quest.expires() - WQTime.CurrentUnix() is >= 0 and < LastDay;

    /// <summary>The time of its end has passed, whatever its duration.</summary>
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
