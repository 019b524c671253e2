using System.Diagnostics.CodeAnalysis;

namespace Shopvane;

/// <summary>
/// Every design record by id. It loads as soon as it is added, so that managers made after it can read records at once.
/// </summary>
public abstract partial class WQProtoDatabase : Component
{
    private readonly Dictionary<Type, object> _cachedSearches = [];
    private readonly Dictionary<Type, object> _cachedSOSearches = [];
    private ProtoDatabase? _protoDB;

    public static WQProtoDatabase? instance { get; private set; }

    /// <summary>All records, in the order of the files; a record that replaced another stands in its place.</summary>
    public static OrderedDictionary<string, ProtoData>? datas => instance?._protoDB?.datas;

    public static ProtoDatabase? getProtoDB() => instance?._protoDB;

    /// <summary>Null also when the record is of another class.</summary>
    public static T? GetDataByTypeAndId<T>(string? id) where T : class =>
        id != null && datas is { } all && all.TryGetValue(id, out var record) ? record as T : null;

    public static IReadOnlyCollection<T> All<T>() where T : class => GetDataByType<T>()?.Values ?? (IReadOnlyCollection<T>)[];

    /// <summary>All records that are a T, in order. What was asked for with <paramref name="cache"/> is shared: leave it as it is.</summary>
    public static Dictionary<string, T>? GetDataByType<T>(bool cache = true) where T : class
    {
        if (datas is not { } all)
            return null;
        if (instance!._cachedSearches.TryGetValue(typeof(T), out var known))
            return (Dictionary<string, T>)known;
        var found = new Dictionary<string, T>();
        foreach (var (id, record) in all)
            if (record is T match)
                found.Add(id, match);
        if (cache)
            instance!._cachedSearches[typeof(T)] = found;
        return found;
    }

    public static SODictionary<T>? GetSODictionaryByType<T>(bool cache = true) where T : class
    {
        if (datas is not { } all)
            return null;
        if (instance!._cachedSOSearches.TryGetValue(typeof(T), out var known))
            return (SODictionary<T>)known;
        var found = new SODictionary<T>();
        foreach (var (id, record) in all)
            if (record is T match)
                found.Add(id, match);
        if (cache)
            instance!._cachedSOSearches[typeof(T)] = found;
        return found;
    }

    /// <summary>The record of an id and its variants "id@…", one in each event's data for example, by id.</summary>
    public static List<T> GetTopLevelMultiscopeEntries<T>(string id) where T : ProtoData
    {
        var found = new List<T>();
        foreach (var (key, record) in datas ?? [])
            if (record is T match && (key == id || key.StartsWith(id + "@", StringComparison.Ordinal)))
                found.Add(match);
        found.Sort((a, b) => string.Compare(a.id, b.id, StringComparison.InvariantCulture));
        return found;
    }

    public static void ClearCache()
    {
        instance?._cachedSearches.Clear();
        instance?._cachedSOSearches.Clear();
    }

    public override void Awake()
    {
        instance = this;
        _protoDB = new ProtoDatabase();
        Load(_protoDB.datas);
        foreach (var (id, record) in _protoDB.datas)
            record.id = id;
        if (GoogleSymble.isDebug)
            CrackSerializer.GameRunCallOverride();
        GameExperimentOverrideManager.Initialize();
    }

    public override void OnDestroy()
    {
        _protoDB = null;
        ClearCache();
    }

    protected abstract void Load(OrderedDictionary<string, ProtoData> into);
}
