namespace Shopvane;

/// <summary>A storage of the farm that grows by levels.</summary>
public abstract class LevelledStorage : SavedComponent
{
    protected const int FirstLevel = 1;

    protected int _level;

    public int Level
    {
        get => _level;
        set
        {
            if (_level == value)
                return;
            _level = value;
            WQGameManager.RequestSaveUserBlob();
            WQGameNotifications.RaiseStorageUpgrade(Type);
        }
    }

    protected abstract FarmStorageType Type { get; }
}
