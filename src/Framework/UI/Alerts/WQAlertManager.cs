namespace Shopvane;

/// <summary>Keeps alerts that something is new, each with an id and a category. They are saved.</summary>
public class WQAlertManager : Component, IUserBlobCallbacks2
{
    private readonly OrderedDictionary<string, string?> _alerts = [];

    public static WQAlertManager? Instance { get; private set; }

    public static void AddAlert(string id, string category) => Instance?.Add(id, category);

    public static bool AlertExistsForId(string id) => Instance?.ExistsForId(id) ?? false;

    public static int NumAlertsForCategory(string category) => Instance?.NumForCategory(category) ?? 0;

    public static int NumAlertsForClassName(string className) => Instance?.NumForClassName(className) ?? 0;

    public static void RemoveAlertById(string id) => Instance?.RemoveById(id);

    public static void RemoveAlertsByCategory(string category) => Instance?.RemoveByCategory(category);

    public override void Awake() => Instance = this;

    public void Add(string id, string category)
    {
        if (_alerts.TryAdd(id, category))
            AnnounceAndSave();
        WQEngineNotifications.RaiseAlertAdd(id, category);
    }

    public bool ExistsForId(string id) => _alerts.ContainsKey(id);

    public bool AlertExistsForIdAndCategory(string id, string category) => _alerts.TryGetValue(id, out var found) && found == category;

    public int NumForCategory(string category) => _alerts.Count(a => a.Value == category);

    public int NumForClassName(string className) =>
        _alerts.Count(a => WQProtoDatabase.GetDataByTypeAndId<ProtoData>(a.Key) is { } record && IsOfClass(record.GetType(), className));

    public void RemoveById(string id)
    {
        if (_alerts.Remove(id))
            AnnounceAndSave();
    }

    public void RemoveByCategory(string category)
    {
        var before = _alerts.Count;
        for (var i = _alerts.Count - 1; i >= 0; i--)
            if (_alerts.GetAt(i).Value == category)
                _alerts.RemoveAt(i);
        if (_alerts.Count != before)
            AnnounceAndSave();
    }

    public BlobSaveDictionary GetBlobDataToSave()
    {
        var saved = new BlobSaveDictionary();
        foreach (var (id, category) in _alerts)
            saved.Add(id, category);
        return saved;
    }

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        _alerts.Clear();
        foreach (var (id, category) in membersAndValues)
            _alerts[id] = category as string;
    }

    private static bool IsOfClass(Type? type, string className)
    {
        for (; type is not null; type = type.BaseType)
            if (type.Name == className)
                return true;
        return false;
    }

    private static void AnnounceAndSave()
    {
        WQEngineNotifications.RaiseAlertManagerUpdate();
        WQGameManager.RequestSaveUserBlob();
    }
}
