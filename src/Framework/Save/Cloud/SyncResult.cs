namespace Shopvane;

/// <summary>How a sync of the save with its copy elsewhere ended.</summary>
public enum SyncResult
{
    NoActionTaken,
    Uploaded,

    /// <summary>The save on this computer was replaced: the game has to restart.</summary>
    Downloaded,

    Disabled,
    StorageError,

    /// <summary>Reported with the version of the app that the other copy needs.</summary>
    AppVersionError,

    DlcVersionError,
    COPPAError,
}
