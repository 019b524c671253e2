/*
 * Shows the state of the SecondCopySync that the game manager holds, and starts its work. Start
 * writes the folder once, while Update asks for the state anew each time, so the dialog keeps none
 * of its own.
 */
namespace Shopvane;

/// <summary>Tells how old the second copy of the game is, and makes a new one.</summary>
public sealed class SecondCopyDialog : Component
{
    private const int LongestPlace = 24;

    public Label? StateLabel, PlaceLabel;
    public Button StoreButton;

    /// <summary>Hidden where no folder can be chosen.</summary>
    public SceneObject? MoveButton;

    /// <summary>
    /// Null without a game manager or when another kind of sync is in use; the button then stays
    /// unusable.
    /// </summary>
    private static SecondCopySync? Copy => WQGameManager.Instance?.CloudSyncInstance as SecondCopySync;

    public override void Start()
    {
        var place = ServiceAddresses.Current.StorageFolder;
        // Keeps the end of a long path, its most telling part: 30 characters become "…" and the
        // last 24.
        PlaceLabel.Write(place.Length > LongestPlace ? "…" + place[^LongestPlace..] : place);
        MoveButton.Show(FolderPicker.IsThere && ServiceAddresses.Current.MoveStorage != null);
    }

    public override void Update()
    {
        StateLabel.Write(State());
        var canStore = Copy is { IsReady: true, IsStoring: false };
        if (StoreButton.IsUsable != canStore)
            StoreButton.IsUsable = canStore;
    }

    [Callable]
    public static void OnStore()
    {
        // Saving comes first, so that the sync finds the present state of the game.
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        WQGameManager.CloudSyncNow();
    }

    /// <summary>Restarts the game after the change: the other folder may hold a saved game as well.</summary>
    [Callable]
    public static void OnMove() => FolderPicker.Ask(
        ServiceAddresses.Current.StorageFolder,
        static folder => WQGameManager.SaveAndReload(() => ServiceAddresses.Current.MoveStorage?.Invoke(folder)));

    private static string? State()
    {
        // A copy in progress hides an earlier failure, and a failure hides the age of the last
        // copy.
        if (Copy is { IsStoring: true })
            return Text("Storing");
        if (Copy is { HasFailed: true })
            return Text("Failed");
        var elapsed = WQTime.CurrentUnix() - SecondCopySync.StoredAt;
        // Zero means that no copy was made, so it is tested before the age counts. A clock set
        // back gives a negative age, which reads as just now.
        return SecondCopySync.StoredAt == 0 ? Text("Never")
            : elapsed < WQTime.MINUTE ? Text("JustNow")
            : VLoc.T2("Dialogs", "SecondCopy_Ago", "time", WQTime.SecondsAsFormattedString((int)Math.Min(elapsed, int.MaxValue), 1));
    }

    private static string? Text(string key) => VLoc.T("Dialogs", "SecondCopy_" + key);
}
