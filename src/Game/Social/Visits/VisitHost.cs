using System.Collections;

namespace Shopvane;

/// <summary>Whose farm it is welcomes the visitor there.</summary>
public class VisitHost : Component
{
    public SceneObject host;

    private SceneObject? welcoming;

    public override void Awake() => WQGameManager.VisitModeChanged += OnVisitModeChanged;

    public override void OnDestroy() => WQGameManager.VisitModeChanged -= OnVisitModeChanged;

    private void OnVisitModeChanged(bool isVisit)
    {
        StopRoutines();
        Destroy(welcoming);
        if (!isVisit || IconManager.getIconById(NeighborVisitManager.curFriendInfo?.face ?? 0) is not { } head || WQAssetManager.Load<SceneObject>(head.modelVisual) is not { } look)
            return;
        welcoming = Instantiate(host, Owner);
        UIHelper.AddChild(welcoming, look);
        StartRoutine(Welcome(welcoming));
    }

    private static IEnumerator Welcome(SceneObject host)
    {
        while (CloudTransition.flag)
            yield return null;
        host.Get<FigureTapReaction>()!.PlayEffect();
    }
}
