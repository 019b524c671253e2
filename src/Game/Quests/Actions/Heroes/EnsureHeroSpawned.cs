namespace Shopvane;

/// <summary>Puts somebody beside an object, for a lesson.</summary>
public class EnsureHeroSpawned(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (GameActionUtils.FindObjectByName(Data.param1 ?? "") is not { } marker)
        {
            TryLater();
            return;
        }
        if (IntroduceFarmHand.GetCharacterObjectForFTUE(Data.param2 ?? "") is not { } hero)
            return;
        (hero.Position, hero.Euler) = (marker.Position, new Vector3(0f, GetInt(Data.param3), 0f));
        hero.Get<Animation>()?.CrossFade("idle_01");
    }
}
