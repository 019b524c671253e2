namespace Shopvane;

/// <summary>Downloads the games of some friends in advance, so that a visit can begin at once.</summary>
public sealed class WQBlobLoadingManager : Component
{
    private readonly Dictionary<string, Download> downloads = [];
    private int numBlobsToLoad = 5;

    public static WQBlobLoadingManager? Instance { get; private set; }

    public override void Attached() => Instance = this;

    /// <summary>Downloads the games of the first friends who are new, until the limit is reached.</summary>
    public void BeginLoadingBlobs(IEnumerable<string> friends)
    {
        foreach (var friend in friends)
            if (numBlobsToLoad > 0 && !downloads.ContainsKey(friend))
            {
                numBlobsToLoad--;
                LoadUser(friend, null);
            }
    }

    /// <param name="playerId">Must be a number, because it becomes part of a file name.</param>
    /// <param name="handler">Called once with whether the friend's game is here. During a download it replaces the previous handler.</param>
    public void LoadUser(string playerId, Action<bool>? handler)
    {
        if (downloads.TryGetValue(playerId, out var known))
        {
            if (known.IsHere is { } isHere)
                handler?.Invoke(isHere);
            else
                known.Handler = handler;
            return;
        }
        var download = downloads[playerId] = new Download { Handler = handler };
        if (long.TryParse(playerId, out var id) && WQGameManager.Instance?.CloudSyncInstance is { } own)
            own.New(() => playerId, own.BlobType, new WQBlobIO("FriendBlob" + id, isBackedUp: false))
                .DownloadOnly(treatNoContentAsAnError: true, (result, _) => download.End(result == SyncResult.Downloaded));
        else
            download.End(isHere: false);
    }

    private sealed class Download
    {
        public Action<bool>? Handler;
        public bool? IsHere;

        public void End(bool isHere)
        {
            IsHere = isHere;
            Handler?.Invoke(isHere);
        }
    }
}
