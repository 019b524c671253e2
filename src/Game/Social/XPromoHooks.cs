using System.Globalization;
using QX.Vdk;

namespace Shopvane;

/// <summary>Tells the user-data service the level of a player who is signed in at a network.</summary>
public class XPromoHooks : Component
{
    private const float PatienceSeconds = 10f;

    /// <summary>The level that the service has accepted last.</summary>
    private string? currentLevel;

    public override void Awake()
    {
        WQLevelManager.LevelUp += OnLevelUp;
        WQEngineNotifications.GameDidLoad += OnGameDidLoad;
    }

    public override void OnDestroy()
    {
        WQLevelManager.LevelUp -= OnLevelUp;
        WQEngineNotifications.GameDidLoad -= OnGameDidLoad;
    }

    public void SetLevel(string level)
    {
        if (level == currentLevel
            || !SocialManager.IsConnected
            || (QXUsersessionManager.GetSession(VDKSNID.Facebook) ?? QXUsersessionManager.GetSession(VDKSNID.QXXorb)) is not { } session)
            return;
        var arguments = new OrderedMap { ["snid"] = (int)session.SnId, ["qid"] = $"{session.Qid}", ["appId"] = DeviceInfo.Current.AppId, ["level"] = level };
        DaduClientV2.Singleton.CallImmediate("UserData.setLevel", arguments, answer =>
        {
            if (!answer.Error)
                currentLevel = level;
        });
    }

    private void OnLevelUp(WQLevelManager manager, ProtoLevel level) => SetLevel(level.level.ToString(CultureInfo.InvariantCulture));

    private void OnGameDidLoad() => StartRoutine(TellOnceConnected());

    private IEnumerator TellOnceConnected()
    {
        while (!SocialManager.IsConnected)
            yield return Wait.Seconds(PatienceSeconds);
        SetLevel(WQLevelManager.CurLevel.ToString(CultureInfo.InvariantCulture));
    }
}
