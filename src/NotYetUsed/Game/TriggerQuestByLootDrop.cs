namespace Shopvane;

/// <summary>Starts a quest when something is found.</summary>
public static class TriggerQuestByLootDrop
{
    /// <summary>Starts the quest if the loot contains one of the items. True if it has started.</summary>
    public static bool CheckTrigger(string questId, IEnumerable<KeyValuePair<string, int>> lootTable, IReadOnlyCollection<string> lootItemTriggers)
    {
        if (WQQuestManager.Instance.Alive()?.GetQuest(questId) is not { runtimeState: ProtoQuestState.Idle } quest
            || !lootTable.Any(loot => loot.Value > 0 && lootItemTriggers.Contains(loot.Key)))
            return false;
        WQQuestManager.Instance!.StartQuest(quest);
        return true;
    }
}
