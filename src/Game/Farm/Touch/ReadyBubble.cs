namespace Shopvane;

/// <summary>Hides a bubble on a friend's farm, unless a tap on it does something there, too.</summary>
public class ReadyBubble : Component
{
    public WQTouchDelegate touch;

    /// <summary>The chest that a visitor may open only learns so after it was made.</summary>
    public override void Start()
    {
        WQGameManager.VisitModeChanged += Show;
        Show(WQGameManager.VisitMode);
    }

    public override void OnDestroy() => WQGameManager.VisitModeChanged -= Show;

    private void Show(bool isVisit)
    {
        foreach (var part in Owner.Children)
            part.Active = !isVisit || touch.visitEnabled;
    }
}
