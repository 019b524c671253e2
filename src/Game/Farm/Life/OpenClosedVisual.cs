namespace Shopvane;

/// <summary>Lets a place look open while its record's condition holds. On friends' farms all places look open.</summary>
public sealed class OpenClosedVisual : Component
{
    public SceneObject? openVisual, closedVisual;

    private long _checkTimestamp;

    private IProtoOpenClosed? ProtoData => Get<WQDataScript>()?.Data as IProtoOpenClosed;

    public override void Update()
    {
        if (WQTime.CurrentUnix() < _checkTimestamp)
            return;
        _checkTimestamp = WQTime.CurrentUnix() + 1;
        SwitchVisual(WQGameManager.VisitMode || ProtoData?.openExpression.EvaluateOrDefault(false) == true);
    }

    public void SwitchVisual(bool isOpen)
    {
        openVisual.Show(isOpen);
        closedVisual.Show(!isOpen);
    }
}
