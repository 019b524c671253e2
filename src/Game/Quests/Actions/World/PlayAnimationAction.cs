namespace Shopvane;

/// <summary>Something plays a clip, to its end. Introductions tell through it when they are over.</summary>
public class PlayAnimationAction(WQProtoAction data) : WQProtoActionController(data)
{
    private Animation? player;

    public static event Action<string>? AnimationComplete;

    public static void RaiseAnimationCompleteEvent(string id) => AnimationComplete?.Invoke(id);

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
        RaiseAnimationCompleteEvent(Data.param2 ?? "");
    }
}
