using System.Collections;

namespace Shopvane;

/// <summary>Lets the owner of a visited farm welcome the player.</summary>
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
        if (!isVisit)
            return;
        welcoming = Instantiate(host, Owner);
        IconManager.AddFigure(NeighborVisitManager.curFriendInfo?.face ?? 0, welcoming);
        StartRoutine(Welcome(welcoming));
    }

    private static IEnumerator Welcome(SceneObject host)
    {
        while (CloudTransition.flag)
            yield return null;
        host.Get<FigureTapReaction>()!.PlayEffect();
    }
}
