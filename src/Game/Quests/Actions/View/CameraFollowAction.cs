namespace Shopvane;

/// <summary>Moves the market until something is in the middle, within param1 seconds.</summary>
public class CameraFollowAction : WQProtoActionController
{
    /// <summary>The first shelf of all is also zoomed in on.</summary>
    private const string FirstShelf = "Breakfast_1_lv_1";

    private const float Near = 1.5f;

    private readonly SceneObject? target;

    public CameraFollowAction(WQProtoAction data) : base(data) => target = GameActionUtils.FindObjectByName(data.param2 ?? "");

    public override void Start()
    {
        _hasStarted = true;
        (float, float)? zoom = target.Alive()?.Name == FirstShelf && WQUIManager.Instance?.HudCamera is { } camera ? (camera.size, Near) : null;
        MarketSpringBg.Get(SuperMarket.Instance.Alive()?.Bg)?.DoAction(target, GetFloat(Data.param1), callback: () => _isComplete = true, zoom: zoom);
    }
}
