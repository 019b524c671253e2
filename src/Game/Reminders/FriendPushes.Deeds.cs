namespace Shopvane;

/// <summary>Tells friends about events and new workshops.</summary>
public sealed partial class FriendPushes
{
    private void OnPhaseProgress(WQEvent timedEvent, ProtoPhase phase, int before)
    {
        var now = timedEvent.GetPhaseProgress(phase.name);
        if (before == 0 && now > 0 && phase == timedEvent.Phases[0])
            Tell(NotificationManager.FRIEND_START_EVENT_EVENT_ID, "friend_event_start", "friend_event_start_notif", () => Named("eventName", timedEvent.Title));
        if ((phase.intermediateRewards ?? []).Any(reward => before < reward.itemCountRequired && reward.itemCountRequired <= now))
            Tell(
                NotificationManager.FRIEND_EARNED_INTERMEDIATE_EVENT_REWARD_EVENT_ID, "friend_earned_intermediate_event_reward",
                "friend_event_halfway_notif", () => Named("eventName", timedEvent.Title));
    }

    private void OnPhaseComplete(WQEvent timedEvent, ProtoPhase phase)
    {
        if (phase.rewardAmount > 0 && phase.rewardId is { } prize)
            Tell(
                NotificationManager.FRIEND_EARNED_EVENT_REWARD_EVENT_ID, "friend_earned_event_reward", "friend_event_prize_notif",
                () => [.. Named("eventName", timedEvent.Title), "itemName", VLoc.TK("Item", prize + "_name", "", phase.rewardAmount)]);
    }

    /// <summary>Tells friends about a new workshop, but not about a fence.</summary>
    private void OnBought(string itemId, IProtoMarketItem item, string category, bool isGranted)
    {
        if (!isGranted && GameCenter.GetBuildIdByName(itemId) != 0)
            Tell(
                NotificationManager.FRIEND_BUY_ITEM_EVENT_ID, "friend_bought_item", "friend_built_notif",
                () => Named("itemName", VLoc.T("Item", itemId + "_name") ?? ""));
    }

    private static object[] Named(string name, object value) => ["friendName", GameRegister.getPlayerName(), name, value];
}
