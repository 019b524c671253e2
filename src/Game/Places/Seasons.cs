namespace Shopvane;

/// <summary>Shows things only in their seasons. Also follows when snow comes to the farm while the market is already open.</summary>
public sealed class Seasons : Component
{
    public SceneObject[] spring = [], summer = [], autumn = [], winter = [];

    public override void Awake() => Year.Turned += Show;

    public override void Start() => Show();

    public override void OnDestroy() => Year.Turned -= Show;

    private void Show()
    {
        SceneObject[][] all = [spring, summer, autumn, winter];
        var now = all[(int)Year.Season];
        foreach (var season in all)
            foreach (var one in season)
                one.Active = now.Contains(one);
    }
}
