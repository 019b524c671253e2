namespace Shopvane;

/// <summary>The HUD's button that leads to the order board. It slides in when it is of use.</summary>
public class OpenOrderboard : Component
{
    private const float SlideSeconds = 0.25f;

    /// <summary>The camera is on its way.</summary>
    private const float WaySeconds = 1f;

    /// <summary>From its place to where it waits out of sight.</summary>
    public Vector3 away = new(0f, -200f, 0f);

    private Vector3 home;
    private bool _view = true;

    public static OpenOrderboard? instance { get; private set; }

    public override void Awake()
    {
        if (!WQGameManager.VisitMode)
            instance = this;
        home = Owner.LocalPosition;
        _view = false;
        Owner.LocalPosition = home + away;
    }

    public void UpdateState(bool state)
    {
        if (state == _view)
            return;
        _view = state;
        Tween.Position(Owner, state ? home : home + away, SlideSeconds).With(state ? Ease.OutBack : Ease.InQuad);
    }

    [Callable]
    public void OnOpen()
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
    }
}
