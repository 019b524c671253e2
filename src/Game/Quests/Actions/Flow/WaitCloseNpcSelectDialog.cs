namespace Shopvane;

/// <summary>Waits until the choice of stars is closed, and closes it after param1 seconds.</summary>
public class WaitCloseNpcSelectDialog(WQProtoAction data) : WQProtoActionController(data)
{
    private float _accumulatedTime;

    public override void Update()
    {
        _accumulatedTime += Clock.Delta;
        var panel = MarketStarNpcPanel.instance.Alive();
        _isComplete = panel == null || _accumulatedTime >= GetFloat(Data.param1);
        if (_isComplete && panel != null)
            WQUIManager.CloseDialog(panel.Owner);
    }
}
