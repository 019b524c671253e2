namespace Shopvane;

/// <summary>Something found begins a quest.</summary>
public static class TriggerQuestByLootDrop
{
    /// <summary>True when the loot holds one of the items and the quest has begun.</summary>
    public static bool CheckTrigger(string questId, IEnumerable<KeyValuePair<string, int>> lootTable, IReadOnlyCollection<string> lootItemTriggers)
    {
        if (WQQuestManager.Instance.Alive()?.GetQuest(questId) is not { runtimeState: ProtoQuestState.Idle } quest
            || !lootTable.Any(loot => loot.Value > 0 && lootItemTriggers.Contains(loot.Key)))
            return false;
        WQQuestManager.Instance!.StartQuest(quest);
        return true;
    }
}
