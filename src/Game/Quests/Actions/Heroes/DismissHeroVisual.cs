namespace Shopvane;

/// <summary>Somebody who drove up for a lesson stays to live on the farm ("introduce"), or leaves.</summary>
public class DismissHeroVisual(WQProtoAction data) : InstantAction(data)
{
    /// <summary>The figure that came with the truck, which leaves with it.</summary>
    private const string ByTruck = "kelvash_visual(Clone)";

    /// <summary>Raised with the id of the hero.</summary>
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
