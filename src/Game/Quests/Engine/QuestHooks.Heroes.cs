namespace Shopvane;

public partial class QuestHooks
{
    private void ListenToHeroes()
    {
        WQGameNotifications.AdventureEvent += OnAdventureEvent;
        WQGameNotifications.FTUEComplete += OnFTUEComplete;
        WQGameNotifications.UnlockHero += OnUnlockHero;
        WQGameNotifications.AnimationComplete += OnAnimationComplete;
        WQEngineNotifications.DeedDone += OnDeed;
    }

    private void LeaveHeroes()
    {
        WQGameNotifications.AdventureEvent -= OnAdventureEvent;
        WQGameNotifications.FTUEComplete -= OnFTUEComplete;
        WQGameNotifications.UnlockHero -= OnUnlockHero;
        WQGameNotifications.AnimationComplete -= OnAnimationComplete;
        WQEngineNotifications.DeedDone -= OnDeed;
    }

    private void OnAdventureEvent(string itemId, string eventId, List<string> heroes, Dictionary<string, int> rewards, string soundID) =>
        Count(QuestTaskType.RuinExplore, task => task.subtype.IsOpenOr(eventId) && task.param.IsOpenOr(itemId) && AreEnough(heroes, task.param2));

    /// <param name="wanted">"count, 3" for a number of heroes, or names and kinds of heroes, each of which needs a hero of its own.</param>
    private static bool AreEnough(List<string> heroes, string? wanted)
    {
        var open = (wanted ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).ToList();
        if (open is ["count", ..])
            return heroes.Count >= Number(open.ElementAtOrDefault(1));
        var sent = heroes.Select(WQProtoDatabase.GetDataByTypeAndId<ProtoHero>).OfType<ProtoHero>().Reverse().ToList();
        // A hero who is asked for by name must not also count as one of a kind.
        sent.RemoveAll(hero => open.Remove(hero.id));
        foreach (var hero in sent)
            _ = hero.IsPet && open.Remove("pet") || hero.heroType == HeroType.Knight && open.Remove("knight")
                || hero.heroType is HeroType.Hero or HeroType.Knight && open.Remove("hero");
        return open.Count == 0;
    }

    private void OnFTUEComplete() => Count(QuestTaskType.FTUEComplete);

    private void OnUnlockHero(ProtoHero hero) => Count(QuestTaskType.FreeHero, task => task.param.IsOpenOr(hero.id));

    private void OnDeed(DeedKind kind, int amount, long which)
    {
        if (kind == DeedKind.SeedForFriend)
            Count(QuestTaskType.UseFriendshipFertilizer);
        else if (kind == DeedKind.FriendVisited)
            Count(QuestTaskType.VisitFriend);
    }

    private void OnAnimationComplete(string animationId) => Count(QuestTaskType.AnimationComplete, task => task.param.IsOpenOr(animationId));
}
