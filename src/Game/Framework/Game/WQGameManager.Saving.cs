namespace Shopvane;

public partial class WQGameManager
{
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
