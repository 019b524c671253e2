namespace Shopvane;

/// <summary>Starts a race of small boats when it is tapped. Then they rest for a while.</summary>
public class BoatRaceController : WQTouchBehavior, IUserBlobCallbacks2
{
    private const string StartKey = "startTime";

    public SceneObject[] boats = [];

    /// <summary>The boats' clips, which are dealt anew for each race. There must be three or more.</summary>
    public string[] animClips = [];

    public string soundEffectID = "";
    public int cooldown = 3600;

    /// <summary>When the last race began, in Unix seconds.</summary>
    private long startTime = 1L;

    /// <summary>Leaves the tap to whatever else listens.</summary>
    public override bool OnTap()
    {
        var now = WQTime.CurrentUnix();
        if (now >= startTime + cooldown || now < startTime)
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
