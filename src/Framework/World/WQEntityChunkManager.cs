using System.Text;

namespace Shopvane;

/// <summary>
/// Loads the saved world ring by ring, from its centre outwards, a little in each frame. Bins that were never saved get the map's own content.
/// </summary>
public sealed class WQEntityChunkManager : Component
{
    private const double FrameBudget = 0.033;

    private static Dictionary<string, byte[]>? compressedEntityChunks;
    private static bool gameDidLoad;

    /// <summary>Raised to ask whether a bin gets the map's own content.</summary>
    public static event IsMapChunkVisibleHandler? IsMapChunkVisible;

    /// <summary>Raised when a load has ended.</summary>
    public static event Action? LoadAddedEntitiesComplete;

    public static bool AllEntitiesLoaded { get; internal set; }

    public override void Awake() => WQEngineNotifications.GameDidLoad += OnGameDidLoad;

    public override void OnDestroy()
    {
        WQEngineNotifications.GameDidLoad -= OnGameDidLoad;
        gameDidLoad = AllEntitiesLoaded = false;
    }

    /// <summary>Restores what belongs to no place at once, and the rest once the game has loaded.</summary>
    /// <param name="dict">The map's own content: compressed records by bin.</param>
    /// <param name="alreadyAdded">The saved records by bin. They win over the map's own.</param>
    public static IEnumerator Initialize(Dictionary<string, byte[]>? dict, Dictionary<string, List<object?>?> alreadyAdded)
    {
        AllEntitiesLoaded = false;
        var pending = new Dictionary<string, List<object?>?>(alreadyAdded);
        if (pending.GetValueOrDefault("static") is { } managers)
            foreach (var _ in WQGameManager.Instance!.AddEntities("static", managers)) { }
        while (!gameDidLoad)
            yield return null;
        compressedEntityChunks = dict ?? [];
        var deadline = Clock.RealTime + FrameBudget;
        foreach (var (bin, packed) in compressedEntityChunks)
        {
            if (alreadyAdded.ContainsKey(bin) || !RaiseIsMapChunkVisible(bin))
                continue;
            if (Unpack(bin, packed) is { } records)
                pending[bin] = records;
            if (Clock.RealTime <= deadline)
                continue;
            yield return null;
            deadline = Clock.RealTime + FrameBudget;
        }
        yield return LoadAddedEntities(pending);
    }

    /// <summary>Adds the map's own content of some bins. Nothing is saved meanwhile.</summary>
    public static IEnumerator LoadEntitiesOnChunks(IEnumerable<string> chunks)
    {
        using var pause = WQGameManager.GetBlobSavePauseHandle();
        foreach (var bin in chunks)
        {
            var records = compressedEntityChunks?.GetValueOrDefault(bin) is { } packed ? Unpack(bin, packed) : null;
            if (records is not { Count: > 0 })
            {
                WQEntitiesManager.Instance!.Touch(bin);
                continue;
            }
            foreach (var _ in WQGameManager.Instance!.AddEntities(bin, records))
                yield return null;
        }
    }

    public static void RaiseLoadAddedEntitiesComplete()
    {
        try
        {
            LoadAddedEntitiesComplete?.Invoke();
        }
        catch (Exception e)
        {
            Log.Exception(e, "EntitiesComplete error");
        }
    }

    internal static bool RaiseIsMapChunkVisible(string chunkId)
    {
        var isVisible = true;
        IsMapChunkVisible?.Invoke(chunkId, ref isVisible);
        return isVisible;
    }

    private static IEnumerator LoadAddedEntities(Dictionary<string, List<object?>?> entitiesToAdd)
    {
        var game = WQGameManager.Instance!;
        var deadline = Clock.RealTime + FrameBudget;
        foreach (var bin in WQLoadingCoords.VisitLoadingCoords())
        {
            if (entitiesToAdd.GetValueOrDefault(bin) is not { } records)
                continue;
            if (records.Count == 0)
                WQEntitiesManager.Instance!.Touch(bin);
            foreach (var _ in game.AddEntities(bin, records))
            {
                if (Clock.RealTime <= deadline)
                    continue;
                yield return null;
                deadline = Clock.RealTime + FrameBudget;
            }
        }
        // Objects that couldn't be created in an earlier run may have their template again.
        foreach (var (bin, value) in WQGameManager.VisitMode ? [] : game.UnloadedEntities?.ToArray() ?? [])
        {
            if (value is not List<object?> lost)
                continue;
            game.UnloadedEntities!.Remove(bin);
            foreach (var _ in game.AddEntities(bin, lost))
            {
                if (Clock.RealTime <= deadline)
                    continue;
                yield return null;
                deadline = Clock.RealTime + FrameBudget;
            }
        }
        WQTimers.SetMilestone("Done Loading Entities");
        RaiseLoadAddedEntitiesComplete();
        AllEntitiesLoaded = true;
    }

    /// <summary>Null for a damaged bin, so that the load goes on. The next load tries that bin again.</summary>
    private static List<object?>? Unpack(string bin, byte[] packed)
    {
        try
        {
            return Json.Read(Encoding.UTF8.GetString(Zip.Decompress(packed))) as List<object?>;
        }
        catch (InvalidDataException e)
        {
            Log.Exception(e, $"The map's content of {bin}");
            return null;
        }
    }

    private static void OnGameDidLoad() => gameDidLoad = true;
}
