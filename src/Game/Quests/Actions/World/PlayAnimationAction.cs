namespace Shopvane;

/// <summary>Plays a clip on an object, to its end.</summary>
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
