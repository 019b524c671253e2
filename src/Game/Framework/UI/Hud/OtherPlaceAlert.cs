namespace Shopvane;

/// <summary>On the way between market and farm: how much waits for the player in the other place.</summary>
public class OtherPlaceAlert : Component
{
    private const float Seconds = 1f;

    public WQAlertBadge badge;

    /// <summary>The button leads to the farm.</summary>
    public bool toFarm;

    public override void OnEnable() => StartRoutine(Watch());

    private IEnumerator Watch()
    {
        while (true)
        {
            badge.UpdateNumAlerts(WQGameManager.VisitMode ? 0 : toFarm ? ReadyOnFarm() : SoldOut());
            yield return Wait.Seconds(Seconds);
        }
    }

    private static int ReadyOnFarm() =>
        SceneObject.FindAll<MillStage>().Count(static mill => mill.Tap)
        + (CraftingManager.Instance?.WorkshopsWithGoods ?? 0)
        + (HUD.Instance.Alive()?.IsGiftWaiting == true ? 1 : 0);

    private static int SoldOut() => SuperMarket.Instance.Alive()?.shelfList.Count(static shelf => shelf.Owner.Active && shelf.IsIdleAndEmpty) ?? 0;
}
