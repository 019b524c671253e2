namespace Shopvane;

/// <summary>Something that was hidden shows. The steps after it shouldn't wait: it ends with its sequence.</summary>
public class MarketShowGameObjectAction(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Start()
    {
        _hasStarted = true;
        if (GameActionUtils.FindObjectByName(Data.param1 ?? "") is { } hidden)
            hidden.Active = true;
    }
}
