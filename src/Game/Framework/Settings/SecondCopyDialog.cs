/*
 * Polls the sync object on every update to refresh the state text and the button, and on a tap
 * saves the game and starts a new sync.
 */
namespace Shopvane;

/// <summary>Tells how old the second copy of the game is, and makes a new one.</summary>
public sealed class SecondCopyDialog : Component
{
    public Label? StateLabel;
    public Button StoreButton;

    /// <summary>
    /// Null when there is no game manager or it syncs by another class; the store button is then
    /// unusable.
    /// </summary>
    private static SecondCopySync? Copy => WQGameManager.Instance?.CloudSyncInstance as SecondCopySync;

    public override void Update()
    {
        StateLabel.Write(State());
        var canStore = Copy is { IsReady: true, IsStoring: false };
        if (StoreButton.IsUsable != canStore)
            StoreButton.IsUsable = canStore;
    }

    [Callable]
    public void OnStore()
    {
        // Saved first, so that the copy holds the latest progress.
        WQGameManager.Instance?.SaveUserBlob(true);
        WQGameManager.CloudSyncNow();
    }

    private static string? State()
    {
        // A running attempt hides an earlier failure, and a failure hides the age of the last good
        // copy.
        if (Copy is { IsStoring: true })
            return Text("Storing");
        if (Copy is { HasFailed: true })
            return Text("Failed");
        // StoredAt 0 means "never" and is tested before the age, which would otherwise count from
        // 1970. An age below a minute, even a negative one after a clock change, reads "just now".
        // Larger ones are capped to fit the formatter's int.
        var elapsed = WQTime.CurrentUnix() - SecondCopySync.StoredAt;
        return SecondCopySync.StoredAt == 0 ? Text("Never")
            : elapsed < WQTime.MINUTE ? Text("JustNow")
            : VLoc.T2("Dialogs", "SecondCopy_Ago", "time", WQTime.SecondsAsFormattedString((int)Math.Min(elapsed, int.MaxValue), 1));
    }

    private static string? Text(string key) => VLoc.T("Dialogs", "SecondCopy_" + key);
}
