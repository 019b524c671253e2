namespace Shopvane;

/// <summary>Adds what the record of a producer shows beside its pictures, such as the bees of a hive.</summary>
public class MillSpawnVariant : Component
{
    public MillStage? Mill;

    private SceneObject? _variant;

    public override void Start()
    {
        if (_variant != null
            || Mill.Alive()?.Get<WQDataScript>()?.Data is not ProtoMill { visual: { Length: > 0 } visual }
            || Assets.Load<SceneObject>(visual) is not { } template)
            return;
        _variant = Instantiate(template, Owner);
        if (_variant.Get<Animation>() is not { } player)
            return;
        if (Get<AnimStageController>() is { } stages)
            stages.Setup(player);
        else
            Get<AnimationRandomizer>()?.Setup(player);
    }
}
