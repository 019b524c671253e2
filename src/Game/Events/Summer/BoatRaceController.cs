namespace Shopvane;

/// <summary>A tap starts a race of small boats. Then they rest for a while.</summary>
public class BoatRaceController : WQTouchBehavior, IUserBlobCallbacks2
{
    private const string StartKey = "startTime";

    public SceneObject[] boats = [];

    /// <summary>Each boat takes another one, and each race deals them anew. There must be three or more.</summary>
    public string[] animClips = [];

    public string soundEffectID = "";
    public int cooldown = 3600;

    /// <summary>Of the last race, in Unix seconds.</summary>
    private long startTime = 1L;

    /// <summary>The tap is also for whatever else listens.</summary>
    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is WQTapEvent && WQTime.CurrentUnix() is var now && (now >= startTime + cooldown || now < startTime))
        {
            startTime = now;
            Race();
        }
        return false;
    }

    public BlobSaveDictionary? GetBlobDataToSave() => WQGameManager.VisitMode ? null : new BlobSaveDictionary { { StartKey, startTime } };

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        if (!WQGameManager.VisitMode)
            startTime = QXUtil.GetOrDefault(membersAndValues, StartKey, 1L);
    }

    private void Race()
    {
        var deal = new FullCycle((int)(startTime & 0x7FFF), animClips.Length);
        foreach (var boat in boats)
            if (boat.Get<Animation>() is { } player)
                player.Play(animClips[deal.NextInt()]);
        if (soundEffectID.Length > 0)
            WQEngineNotifications.RaiseSound(soundEffectID);
    }
}
