namespace Shopvane;

public partial class WQGameManager
{
    /// <summary>The compressed save of the farm that is being visited.</summary>
    public const string FriendBlobName = "FriendBlob";

    public delegate void VisitModeHandler(bool visitMode);

    /// <summary>Raised before and after the game changes between the player's world and a friend's.</summary>
    public static event VisitModeHandler? VisitModeChanging, VisitModeChanged;

    /// <summary>Raised when the player leaves a friend's world, before the player's own is there.</summary>
    public static event Action? ComesHome;

    /// <summary>Whether a friend's world is shown. Nothing of it is saved.</summary>
    public static bool VisitMode { get; set; }

    public static bool VisitModeLoading { get; set; }

    public static string? VisitModePlayerId { get; private set; }

    /// <summary>Shows another world: a friend's as it was saved, or the player's own as it was left.</summary>
    /// <param name="playerId">The friend; null for the player's own world.</param>
    public static void ChangeVisitMode(string? playerId) => Instance?.StartRoutine(Instance.SwitchWorld(playerId));

    /// <summary>Whether this version of the game can show what another player has saved.</summary>
    public static bool CheckFriendBlobVersion(string contents)
    {
        if (Json.ReadMap(contents)?.GetValueOrDefault("MetaData") is not OrderedMap metadata
            || metadata.GetValueOrDefault("CloudSyncInfo") is not OrderedMap needs)
            return true;
        return QXUtil.GetOrDefault(needs, "RequiredAppVersion", 0L) <= QXConstants.AppVersionRequiredByCloudSync
            && QXUtil.GetOrDefault(needs, "RequiredDlcVersion", 0L) <= (int)WQProtoDatabase.GetSetting("DataVersion");
    }

    private IEnumerator SwitchWorld(string? playerId)
    {
        var isVisit = playerId is not null;
        var blob = new WQBlobIO(FriendBlobName, isBackedUp: false);
        if (isVisit)
            yield return blob.ReadContentsFromLocalStorageCoroutine(decompress: true);
        VisitModeLoading = true;
        VisitModeChanging?.Invoke(isVisit);
        VisitMode = isVisit;
        if (!isVisit)
            ComesHome?.Invoke();
        VisitModePlayerId = playerId;
        var loading = isVisit ? LoadFriendBlob(blob) : null;
        while (!WQEntityChunkManager.AllEntitiesLoaded)
        {
            if (loading is { IsDone: true })
            {
                Log.Warning("The friend's farm does not load, and the visit ends");
                Reload();
                yield break;
            }
            yield return null;
        }
        try
        {
            VisitModeChanged?.Invoke(isVisit);
        }
        finally
        {
            // Somebody's picture may be missing, for example. The player must still be able to leave.
            VisitModeLoading = false;
        }
    }

    /// <summary>Loads the friend's world. If it can't be read, the visit ends and the game restarts at home.</summary>
    private Routine? LoadFriendBlob(WQBlobIO blob)
    {
        try
        {
            var data = string.IsNullOrEmpty(blob.Contents)
                ? null
                : Json.ReadMap(blob.Contents) ?? throw new InvalidDataException("FriendBlob could not be deserialized.");
            return WholeMap is { } zone ? StartRoutine(WQEntityChunkManager.Initialize(zone.content, EntitiesOf(data))) : null;
        }
        catch (Exception e)
        {
            Log.Exception(e, "The friend's farm");
            Reload();
            return null;
        }
    }
}
