namespace Shopvane;

/// <summary>Somebody lives on the farm from now on.</summary>
public class SpawnLocalHeroAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => HeroManager.Instance?.SpawnAndIntroduceLocalHero(Data.param1 ?? "");
}
