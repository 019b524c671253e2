namespace Shopvane;

/// <summary>Something plays a clip, to its end.</summary>
public class PlayAnimationAction(WQProtoAction data) : WQProtoActionController(data)
{
    private Animation? player;

    public override void Start()
    {
        _hasStarted = true;
        player = GameActionUtils.FindObjectByName(Data.param1 ?? "").Alive()?.GetInChildren<Animation>();
        player.Alive()?.CrossFade(Data.param2 ?? "");
    }

    public override void Update()
    {
        if (player.Alive()?.IsPlaying() != false)
            return;
        _isComplete = true;
        WQGameNotifications.RaiseAnimationComplete(Data.param2 ?? "");
    }
}
