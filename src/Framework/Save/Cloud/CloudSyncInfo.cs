namespace Shopvane;

/// <summary>The part of a save that describes it, so that it can be compared and judged without loading it.</summary>
public sealed class CloudSyncInfo
{
    /// <summary>Enough to recognise the game on a computer that wasn't used for some weeks.</summary>
    private const int MostOpenings = 200;

    /// <summary>Counts changes by support. Only the service raises it.</summary>
    public long AdminModificationCounter;

    public bool COPPAFlag;

    /// <summary>A summary: experience, level, money.</summary>
    public OrderedMap? Details;

    /// <summary>The lowest version of the app that can read the save.</summary>
    public long RequiredAppVersion;

    public List<string>? RequiredDlcFiles;

    public long RequiredDlcVersion;

    /// <summary>When the content was built that the save was played with.</summary>
    private long ContentTime;

    /// <summary>Identifies this one save.</summary>
    public string? UniqueID;

    /// <summary>The ids of the saves with which this game was opened, on any computer, the latest last.</summary>
    public List<string> Opened = [];

    /// <summary>The player's ids in other networks, by the network's number.</summary>
    public OrderedMap BoundQids = [];

    public static event Action<OrderedMap?>? DetailsRead;

    public long? Level => Detail("level");

    public long? XP => Detail("xp");

    /// <summary>When the game was last played, in Unix seconds.</summary>
    public long? LastPlayed => Detail("lastPlayed");

    public long? Coins => Detail(GameProtoDatabase.GetSoftCostCurrencyName());

    public long? Keys => Detail(GameProtoDatabase.GetHardCostCurrencyName());

    /// <summary>Whether this is a later save of the other game, which has everything that was played there.</summary>
    public bool Continues(CloudSyncInfo other) => other.UniqueID is { } id && Opened.Contains(id);

    /// <summary>Whether the other save has more of something that the player has earned.</summary>
    public bool IsBehind(CloudSyncInfo other)
    {
        var unknown = Details is null ? 0 : long.MaxValue;
        return other.Details is { } theirs && theirs.Keys.Any(key => key != "lastPlayed" && other.Detail(key) > (Detail(key) ?? unknown));
    }

    /// <summary>The description in a compressed save; null if it isn't a save, or can't be judged.</summary>
    public static CloudSyncInfo? Read(byte[]? compressedContents)
    {
        try
        {
            if (compressedContents is null || Json.ReadMap(WQBlobIO.Decompress(compressedContents)) is not { } saved || !WQBlobIO.IsGame(saved))
                return null;
            var info = new CloudSyncInfo();
            info.LoadFromBlobMetadata(saved.GetValueOrDefault("MetaData") as OrderedMap ?? []);
            return info;
        }
        catch (Exception e) when (e is InvalidDataException or FormatException or OverflowException or InvalidCastException)
        {
            return null;
        }
    }

    public void LoadFromBlobMetadata(OrderedMap metadata)
    {
        Details = metadata.GetValueOrDefault("Details") as OrderedMap;
        DetailsRead?.Invoke(Details);
        ContentTime = WQAssetManifest.Int64OrDefault(metadata.GetValueOrDefault("ContentTimeStamp") as string ?? "");
        if (metadata.GetValueOrDefault("CloudSyncInfo") is not OrderedMap info)
            return;
        AdminModificationCounter = QXUtil.GetOrDefault(info, "AdminModificationCounter", 0L);
        RequiredAppVersion = QXUtil.GetOrDefault(info, "RequiredAppVersion", 0L);
        RequiredDlcVersion = QXUtil.GetOrDefault(info, "RequiredDlcVersion", 0L);
        RequiredDlcFiles = QXUtil.GetList<string>(info, "RequiredDlcFiles");
        COPPAFlag = QXUtil.GetOrDefault(info, "COPPAFlag", false);
        UniqueID = info.GetValueOrDefault("UniqueID") as string;
        Opened = QXUtil.GetList<string>(info, "Opened") ?? [];
        BoundQids = info.GetValueOrDefault("BoundQids") as OrderedMap ?? [];
    }

    /// <summary>Notes that the game goes on from this save.</summary>
    public void NoteOpening()
    {
        if (UniqueID is { } id && !Opened.Contains(id))
            Opened.Add(id);
    }

    public void SaveToBlobMetadata(OrderedMap metaData)
    {
        metaData["Details"] = new BlobSaveDictionary(((IDictionary)(Details ?? [])).GetEnumerator());
        metaData["CloudSyncInfo"] = SaveToCloudSyncInfo();
    }

    public BlobSaveDictionary SaveToCloudSyncInfo()
    {
        var info = new BlobSaveDictionary();
        info.Add("AdminModificationCounter", AdminModificationCounter);
        info.Add("RequiredAppVersion", RequiredAppVersion);
        info.Add("RequiredDlcVersion", RequiredDlcVersion);
        if (RequiredDlcFiles is { } files)
            info.Add("RequiredDlcFiles", new BlobSaveList(files.GetEnumerator()));
        info.Add("COPPAFlag", COPPAFlag);
        info.Add("UniqueID", UniqueID);
        info.Add("Opened", new BlobSaveList(Opened.TakeLast(MostOpenings).GetEnumerator()));
        info.Add("BoundQids", new BlobSaveDictionary(((IDictionary)BoundQids).GetEnumerator()));
        return info;
    }

    /// <summary>
    /// Whether the content that the save needs is there. What was published for an older game is part of a newer one, which no longer lists it.
    /// </summary>
    public bool VerifyRequiredFilesExistInManifest(WQAssetManifest? manifest) =>
        RequiredDlcFiles is not { Count: > 0 } files
        || manifest != null && (ContentTime > 0 && manifest.BuildTime >= ContentTime || files.TrueForAll(manifest.AllFilesWithoutHashes.Contains));

    private long? Detail(string key) => Details is { } details && long.TryParse(SavedValue.Read(details, key, ""), out var number) ? number : null;
}
