namespace Shopvane;

/// <summary>Sparks, stars or smoke at something; "1" lets them go along with it.</summary>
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
            effect.SetParent(target, false);
            UIHelper.MoveToLayer(effect, target.Layer);
        }
        else
            effect.Position = target.Position;
    }
}
