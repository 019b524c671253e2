namespace Shopvane;

/// <summary>The barn's level, which its room follows from.</summary>
public class VaultManager : SavedComponent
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

    /// <summary>Below its first level the barn would hold nothing, and could not grow either.</summary>
    protected override void Exchange(SavedFields fields) => _level = Math.Max(FirstLevel, fields.Value("level", _level, FirstLevel));
}
