namespace Shopvane;

/// <summary>Somebody walks from child to child of an object, while the lesson goes on.</summary>
public class PathHeroViaWaypoints(WQProtoAction data) : InstantAction(data)
{
    private const float WayPerSecond = 90f;

    protected override void Perform()
    {
        if (GameActionUtils.FindObjectByName(Data.param1 ?? "") is not { } path)
        {
            TryLater();
            return;
        }
        var name = Data.param2 == "Orla_Fennimore_01" ? "kelvash" : Data.param2;
        if (GameActionUtils.FindObjectByName(name + "_visual(Clone)") is not { } hero || path.Children.Count == 0)
            return;
        hero.Position = path.Children[0].Position;
        hero.Get<Animation>()?.CrossFade("run_01");
        var way = new Sequence(hero);
        for (var i = 1; i < path.Children.Count; i++)
        {
            var (from, to) = (path.Children[i - 1].Position, path.Children[i].Position);
            way.Append(Tween.WorldPosition(hero, to, Vector3.Distance(from, to) / WayPerSecond).With(Ease.Linear));
        }
        way.Then(() => hero.Get<Animation>()?.CrossFade("idle_01"));
    }
}
