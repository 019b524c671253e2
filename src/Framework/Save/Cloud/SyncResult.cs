namespace Shopvane;

/// <summary>How an exchange of the save with its copy elsewhere ended.</summary>
public enum SyncResult
{
    NoActionTaken,
    Uploaded,

    /// <summary>The save on this computer was replaced: the game must start anew.</summary>
    Downloaded,

    Disabled,
    StorageError,

    /// <summary>Comes with the version of the app that the other copy needs.</summary>
    AppVersionError,

    DlcVersionError,
    COPPAError,
}
