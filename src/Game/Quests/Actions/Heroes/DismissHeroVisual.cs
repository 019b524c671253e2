namespace Shopvane;

/// <summary>Whoever drove up for a lesson goes on to live on the farm ("introduce"), or leaves.</summary>
public class DismissHeroVisual(WQProtoAction data) : InstantAction(data)
{
    /// <summary>Came with the truck, which goes too.</summary>
    private const string ByTruck = "kelvash_visual(Clone)";

    /// <summary>Hears who it was.</summary>
    public static event Action<string>? Complete;

    protected override void Perform()
    {
        var hero = Data.param3 ?? "";
        if (Data.param1 == ByTruck)
        {
            IntroduceFarmHand.Instance.Alive()?.TruckInVisible();
            QuestHooks.RaiseGenericQuestEvent("ManualUpdate");
        }
        if (Data.param2 == "introduce")
            HeroManager.Instance?.SpawnAndIntroduceLocalHero(hero);
        Complete?.Invoke(hero);
    }
}
