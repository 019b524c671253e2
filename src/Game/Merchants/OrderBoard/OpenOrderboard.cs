namespace Shopvane;

/// <summary>The HUD's entry for the order board. It has a mark while an order can be filled.</summary>
public class OpenOrderboard : Component
{
    /// <summary>How long the camera is on its way.</summary>
    private const float WaySeconds = 1f;

    public SceneObject mark;

    public static OpenOrderboard? instance { get; private set; }

    public override void Awake()
    {
        if (!WQGameManager.VisitMode)
            instance = this;
        mark.Active = false;
    }

    public void UpdateState(bool state) => mark.Active = state;

    [Callable]
    public static void OnOpen()
    {
        if (OrderboardShortCut.instance is not { } board || board == null)
            return;
        WQRtsCameraController.Instance?.FocusAtClampedLocation(board.Owner.Position, 0f);
        Routines.Run(board.Owner, Open(board));
    }

    private static IEnumerator Open(OrderboardShortCut board)
    {
        yield return Wait.Seconds(WaySeconds);
        board.OpenOrder();
        // After a look at the orders, the view returns to where it was.
        if (SceneObject.FindFirst<OrderBoardMerchantDialog>()?.Get<WQDialog>() is { } window)
            window.CloseDelegate += static () => WQRtsCameraController.Instance.Alive()?.RestorePreFocus();
    }
}
