using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;

namespace Shopvane;

public partial class WQGameManager
{
    private const string BlobName = "MarketRecord";

    // These static fields survive a reload of the game.
    private static bool wasRestored;
    private static readonly PerRun<bool> MaySave = new(() => true);

    private static bool beginsAnew;

    /// <summary>Keeps no object in memory that is gone. Otherwise, each visit would leave a neighbour's farm there.</summary>
    private readonly ConditionalWeakTable<SceneObject, List<BlobParticipant>> registeredForUserBlob = new();

    private readonly List<SceneObject> orphans = [];
    private readonly List<IUserBlobProgressCallbacks> registeredForUserBlobProgress = [];
    private IUserBlobSummaryCallbacks? registeredForUserBlobSummary;
    private CloudSyncInfo? localCloudSyncInfo;

    /// <summary>Whether the game may be saved. False once the player has deleted the saved game: nothing may write it again before the program ends.</summary>
    public static bool shouldSaveBlob
    {
        get => MaySave.Value;
        set => MaySave.Value = value;
    }

    /// <summary>The saved game and all its backups are unreadable. The files are left alone until the player has been told.</summary>
    public static bool CorruptBlobDetected { get; internal set; }

    /// <summary>How often another game has taken the place of the present one in this run; see <see cref="PerGame{T}"/>.</summary>
    internal static int GamesBegun { get; private set; }

    /// <summary>Saved objects that couldn't be created again, by bin. They are kept for a later run.</summary>
    public OrderedMap? UnloadedEntities { get; private set; }

    /// <summary>The part of the saved game that describes it, for the comparison with its copy elsewhere.</summary>
    public CloudSyncInfo? LocalCloudSyncInfo => CloudSyncInstance is null ? null : localCloudSyncInfo ??= new CloudSyncInfo();

    /// <summary>Adds a component to the saved game. Happens by itself when the component awakes. If two have the same key, the first one stays.</summary>
    public void RegisterComponentForUserBlob(Component component)
    {
        if (component is not IUserBlobCallbacksBase)
            throw new ArgumentException("What in the world are you doing?");
        var owner = component.Owner;
        if (!registeredForUserBlob.TryGetValue(owner, out var participants))
        {
            registeredForUserBlob.Add(owner, participants = []);
            if (owner.Get<WQDataScript>() == null)
                orphans.Add(owner);
            else if (!zonesLoaded && WQEntitiesManager.Instance != null)
                WQEntitiesManager.Instance.MoveEntity(owner);
        }
        var key = BlobParticipant.KeyOf(component);
        participants.RemoveAll(p => p.Key == key && p.Component == null);
        if (!participants.Exists(p => p.Key == key))
            participants.Add(new BlobParticipant(key, component));
    }

    public void RegisterForUserBlobProgress(IUserBlobProgressCallbacks participant) => registeredForUserBlobProgress.Add(participant);

    public void SetSingleUserBlobSummaryObject(IUserBlobSummaryCallbacks supplier) => registeredForUserBlobSummary = supplier;

    /// <summary>The current game as compressed text, without writing it.</summary>
    public byte[] GetBLobBytesFromMemory() => Zip.Compress(Encoding.UTF8.GetBytes(Json.Write(BuildUserBlob())));

    /// <summary>Replaces the player's saved game with an empty one. The game has to restart after this.</summary>
    public static void ResetUserBlob() => DeleteUserBlob();

    public static void DeleteUserBlob()
    {
        var metaData = new OrderedMap { ["Preferences"] = new OrderedMap() };
        if (Instance != null)
        {
            Instance.DropStepwiseSave();
            Instance.entitiesLoaded = false;
            UserBlobSaveRequested = false;
            if (Instance.LocalCloudSyncInfo is { } info)
            {
                info.RequiredAppVersion = QXConstants.AppVersionRequiredByCloudSync;
                info.RequiredDlcVersion = (int)WQProtoDatabase.GetSetting("DataVersion");
                info.RequiredDlcFiles = null;
                // The new game continues none of the old one's saves.
                info.UniqueID = QXUtil.GenerateDeviceAndTimeHashGuid();
                info.Opened.Clear();
                metaData["CloudSyncInfo"] = info.SaveToCloudSyncInfo();
                WQCloudSyncV2.AddHeader("BLOBRESET", "CHOSE_RESET");
            }
        }
        Log.Info("The player starts from scratch");
        if (new WQBlobIO(BlobName) { Contents = Json.Write(new OrderedMap { ["MetaData"] = metaData }) }.WriteContentsToLocalStorageImmediate())
            PrivateFolders.Delete();
        SuperProgress++;
        beginsAnew = true;
    }

    private void TakeIntoUserBlob(Component component)
    {
        if (component is IUserBlobCallbacksBase)
            RegisterComponentForUserBlob(component);
        if (component is IUserBlobProgressCallbacks progress)
            RegisterForUserBlobProgress(progress);
    }

    private void BeginSaving()
    {
        // Counted only now: until the old world is gone, its shelves and customers still need their data.
        if (beginsAnew)
            GamesBegun++;
        beginsAnew = false;
        Owner.Add<WQEntityChunkManager>();
        WQEntityChunkManager.LoadAddedEntitiesComplete += HandleLoadEntityComplete;
        WQBlobIO.WriteFailed += TellWriteError;
        App.Resting += StepInPause;
    }

    private void EndSaving()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= HandleLoadEntityComplete;
        WQBlobIO.WriteFailed -= TellWriteError;
        App.Resting -= StepInPause;
        App.ComponentAwakes -= TakeIntoUserBlob;
        DropStepwiseSave();
    }

    private OrderedMap BuildUserBlob()
    {
        var metaData = new OrderedMap
        {
            ["GameTitle"] = "Farm",
            ["TimeStamp"] = Clock.UtcNow.ToString(CultureInfo.InvariantCulture),
            ["ContentTimeStamp"] = (WQAssetManager.ProvenManifest?.BuildTime ?? 0).ToString(CultureInfo.InvariantCulture),
        };
        if (CloudSyncInstance is { } sync)
            metaData["CloudDiag"] = sync.DiagnosticBufferData;
        if (LocalCloudSyncInfo is { } info)
            Describe(info, metaData);
        metaData["SavedAt"] = Clock.UnixNow;

        foreach (var orphan in orphans.ToArray())
            if (orphan != null)
                WQEngineNotifications.RaiseEntityWillSave(orphan);
        WQEntitiesManager.Instance?.VisitEntities(static (_, list) => WillSaveEntities(list));
        var entities = new OrderedMap();
        if (orphans.Count > 0)
            SaveGroup("static", orphans, entities);
        WQEntitiesManager.Instance?.VisitEntities((bin, list) => SaveGroup(bin, list, entities));

        // Copied last, because components may change preferences while they are being saved.
        metaData["Preferences"] = SavedPreferences.Copy();

        var blob = new OrderedMap { ["MetaData"] = metaData, ["entities"] = entities };
        if (UnloadedEntities is { Count: > 0 } lost)
            blob["lostEntities"] = new OrderedMap(lost);
        return blob;
    }

    private void Describe(CloudSyncInfo info, OrderedMap metaData)
    {
        info.Details = GatherBlobSummaryDetails();
        info.RequiredAppVersion = QXConstants.AppVersionRequiredByCloudSync;
        info.RequiredDlcVersion = (int)WQProtoDatabase.GetSetting("DataVersion");
        info.RequiredDlcFiles = WQAssetManager.ProvenManifest?.AllBlobDependentFiles;
        // Nobody plays while the game is minimised. What is saved when it is closed then is still the game that was sent before: another computer may have
        // gone on with that.
        info.UniqueID = App.IsPaused && idInPause is { } known ? known : QXUtil.GenerateDeviceAndTimeHashGuid();
        if (CloudSyncInstance?.IDTracker is { } tracker)
        {
            tracker.IDToUseOnNextUpload = info.UniqueID;
            tracker.Save();
        }
        info.SaveToBlobMetadata(metaData);
    }

    private OrderedMap GatherBlobSummaryDetails()
    {
        var details = new OrderedMap();
        foreach (var participant in LivingProgress())
            foreach (var (key, value) in participant.GetBlobProgressDetailsToSave())
                details[key] = value;
        return details;
    }

    private IEnumerable<IUserBlobProgressCallbacks> LivingProgress() => registeredForUserBlobProgress.Where(static p => p.Alive() != null);
}
