using System.Diagnostics.CodeAnalysis;

namespace Shopvane;

/// <summary>
/// All design records by id. They are loaded as soon as this component is added, so that managers that are added after it can read them at once.
/// </summary>
public abstract partial class WQProtoDatabase : Component
{
    private readonly Dictionary<Type, object> _cachedSearches = [];
    private readonly Dictionary<Type, object> _cachedSOSearches = [];
    private ProtoDatabase? _protoDB;

    public static WQProtoDatabase? instance { get; private set; }

    /// <summary>All records, in the order of the files. A record that replaced another one has taken its position.</summary>
    public static OrderedDictionary<string, ProtoData>? datas => instance?._protoDB?.datas;

    public static ProtoDatabase? getProtoDB() => instance?._protoDB;

    /// <summary>Finds a record; null also when it is of another class.</summary>
    public static T? GetDataByTypeAndId<T>(string? id) where T : class =>
        id != null && datas is { } all && all.TryGetValue(id, out var record) ? record as T : null;

    public static IReadOnlyCollection<T> All<T>() where T : class => GetDataByType<T>()?.Values ?? (IReadOnlyCollection<T>)[];

    /// <summary>All records of a class, in order. With <paramref name="cache"/>, all callers share the result: don't change it.</summary>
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

    /// <summary>The record with an id and its variants "id@…", such as one from each event's data, sorted by id.</summary>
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
