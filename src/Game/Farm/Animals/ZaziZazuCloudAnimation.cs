namespace Shopvane;

/// <summary>Lets the shadow of one of several clouds drift over the little farm, and removes it after a minute.</summary>
public sealed class ZaziZazuCloudAnimation : Component
{
    private const float Seconds = 60f;

    public SceneObject[] cloudObject = [];

    public override void Start()
    {
        var shown = Rng.Pick(cloudObject);
        foreach (var cloud in cloudObject)
            cloud.Active = cloud == shown;
        var way = Screen.UnitWidth / 2f + shown.LocalScale.X;
        Tween.Value(() => -way, x => Owner.LocalPosition = Owner.LocalPosition with { X = x }, way, Seconds, Owner).With(Ease.Linear);
        Destroy(Owner, Seconds);
    }
}
