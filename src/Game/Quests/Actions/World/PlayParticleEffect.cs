namespace Shopvane;

/// <summary>Plays an effect, such as sparks or smoke, at an object. With "1" it moves along with the object.</summary>
public class PlayParticleEffect(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (GameActionUtils.FindObjectByName(Data.param1 ?? "") is not { } target
            || (WQParticleEffectManager.Instance.Alive()?.GetPrefab(Data.param2 ?? "") ?? Assets.Load<SceneObject>(Data.param2 ?? "")) is not { } template)
            return;
        var effect = EngineObject.Instantiate(template);
        if (GetBool(Data.param3))
        {
            effect.SetParent(target, keepWorldPose: false);
            UIHelper.MoveToLayer(effect, target.Layer);
        }
        else
            effect.Position = target.Position;
    }
}
