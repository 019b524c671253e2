namespace Shopvane;

/// <summary>From now on a certain hero finds a certain item at a place, as long as a quest asks for it.</summary>
public class ForcePOILootAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => LootTableManager.OnModifyResults += Add;

    private void Add(ref Dictionary<string, int> results)
    {
        if (WQQuestManager.isQuestStarted(Data.param4 ?? "")
            && HeroManager.Instance?.GetHeroesAtLocation(Data.param1 ?? "").Contains(Data.param2 ?? "") == true)
            results.TryAdd(Data.param3 ?? "", 1);
    }
}
