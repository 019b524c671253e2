namespace Shopvane;

/// <summary>The barn's level, on which its room depends.</summary>
public class VaultManager : LevelledStorage
{
    public VaultManager() => _level = FirstLevel;

    public static VaultManager? Instance { get; private set; }

    protected override FarmStorageType Type => FarmStorageType.Barn;

    public override void Attached()
    {
        if (GetType() == typeof(VaultManager))
            Instance = this;
    }

    /// <summary>Below its first level the barn would hold nothing, and could not grow either.</summary>
    protected override void Exchange(SavedFields fields) => _level = Math.Max(FirstLevel, fields.Value("level", _level, FirstLevel));
}
