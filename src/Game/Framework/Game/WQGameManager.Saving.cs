namespace Shopvane;

public partial class WQGameManager
{
    /// <summary>The save could not be read and not be restored: until the program ends nothing touches the files any more.</summary>
    public static bool CorruptBlobDetected { get; set; }

    /// <summary>A save is wanted; the next periodic one takes it.</summary>
    public static bool UserBlobSaveRequested { get; set; }

    /// <summary>Every feature calls this after a change of what is saved.</summary>
    public static void RequestSaveUserBlob() => UserBlobSaveRequested = true;

    public void RegisterComponentForUserBlob(Component component)
    {
        if (component is not IUserBlobCallbacksBase)
            throw new ArgumentException("What in the world are you doing?");
    }

    /// <summary>Writes now, or little by little. False when that is refused.</summary>
    public bool SaveUserBlob(bool saveImmediate = false, bool saveUncompressed = false) => false;
}
