using System.Globalization;

namespace Shopvane;

/// <summary>The settings of the design data by their name, so that nothing has to search all records. Asking for a missing one throws.</summary>
public sealed class GameSettingManager : Component
{
    private IReadOnlyDictionary<string, ProtoSetting> allSettingDic = new Dictionary<string, ProtoSetting>();
    private float cameraPinchSpeed;

    public static GameSettingManager? instance { get; private set; }

    public static float GetCameraPinchSpeed
    {
        get
        {
            if (instance!.cameraPinchSpeed == 0f)
                instance.cameraPinchSpeed = ReadFloat("Market_Camera_PinchSpeed");
            return instance.cameraPinchSpeed;
        }
    }

    /// <summary>How much of a market of this size the camera shows.</summary>
    public static float GetOthSize(MarketLevel level) => ReadFloat(level.ToString());

    public override void Awake()
    {
        instance = this;
        WQEngineNotifications.GameDidLoad += TakeSettings;
        WQEntityChunkManager.LoadAddedEntitiesComplete += TakeSettings;
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.GameDidLoad -= TakeSettings;
        WQEntityChunkManager.LoadAddedEntitiesComplete -= TakeSettings;
    }

    public ProtoSetting Get(string key) => allSettingDic[key];

    private static float ReadFloat(string key) => float.Parse(instance!.Get(key).stringValue!, CultureInfo.InvariantCulture);

    /// <summary>Called again after further records were loaded, as an experiment may have replaced some settings.</summary>
    private void TakeSettings() => allSettingDic = WQProtoDatabase.GetDataByType<ProtoSetting>() ?? allSettingDic;
}
