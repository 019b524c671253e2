namespace Shopvane;

/// <summary>Marks the way to the daily work while one of its chests can be opened.</summary>
public class EverydayWorkTip : Component
{
    public SceneObject _alertBadge;

    public override void Awake()
    {
        EverydayWorkManager.OnWorkItemDoneEvent += AutoUpdate;
        EverydayWorkManager.OnWorkRewardGetEvent += AutoUpdate;
        AutoUpdate();
    }

    public override void OnDestroy()
    {
        EverydayWorkManager.OnWorkItemDoneEvent -= AutoUpdate;
        EverydayWorkManager.OnWorkRewardGetEvent -= AutoUpdate;
    }

    private void AutoUpdate() => _alertBadge.Active = EverydayWorkManager.Instance?.isCanRewardGet() == true;
}
