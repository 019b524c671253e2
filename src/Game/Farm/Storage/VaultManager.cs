namespace Shopvane;

/// <summary>The barn's level, which its room follows from.</summary>
public class VaultManager : Component, IUserBlobCallbacks2
{
    private const int FirstLevel = 1;

    private int _level = FirstLevel;

    public static VaultManager? Instance { get; private set; }

    public int Level
    {
        get => _level;
        set
        {
            if (_level == value)
                return;
            _level = value;
            WQGameManager.RequestSaveUserBlob();
            WQGameNotifications.RaiseStorageUpgrade(FarmStorageType.Barn);
        }
    }

    public override void Attached()
    {
        if (GetType() == typeof(VaultManager))
            Instance = this;
    }

    public override void Awake() => WQGameManager.Instance?.RegisterComponentForUserBlob(this);

    public BlobSaveDictionary GetBlobDataToSave() => new() { { "level", _level } };

    /// <summary>Below its first level the barn would hold nothing, and could not grow either.</summary>
    public void RestoreFromBlobData(OrderedMap membersAndValues) => _level = Math.Max(FirstLevel, QXUtil.GetOrDefault(membersAndValues, "level", FirstLevel));
}
