using System.Globalization;
using QX.Vdk;

namespace Shopvane;

/// <summary>
/// Knows which variant of each A/B experiment the player is in; 0 is the control group. Variants come from testers' overrides, else from the
/// service (its last answer is kept for the next start), else from the design data. None is chosen at random here.
/// </summary>
public partial class ExperimentManager : Component, IUserBlobCallbacks2
{
    public const string kExperimentsPrefKey = "Experiments";
    public const string kExperimentsOverridePrefKey = "ExperimentsOverride";
    public const string kExperimentsPulled = "ExperimentsPulled";

    private const float kSecondsToWaitOnExperiments = 3f;

    private static readonly PerRun<OrderedMap> _experimentOverrides = new(() => []);
    private static Dictionary<string, int>? _experiments;

    private readonly HashSet<string> _experimentsPulled = [];
    private OrderedMap _experimentsToSaveToPreferences = [];
    private bool _experimentsSavedToPrefs;

    public delegate void ExperimentsInitializedHandler();

    public delegate void DefaultExperimentValueUsedHandler(string experimentName, int value);

    /// <summary>Raised once at the start, when the variants are known.</summary>
    public static event ExperimentsInitializedHandler? ExperimentsInitialized;

    public static event DefaultExperimentValueUsedHandler? OnDefaultExperimentValueUsed;

    public static ExperimentManager? Instance { get; private set; }

    public static int GetExperimentVariant(string? experimentName)
    {
        if (string.IsNullOrEmpty(experimentName))
            return 0;
        if (_experimentOverrides.Value.TryGetValue(experimentName, out var forced) && forced is string text && TryParse(text, out var variant))
            return variant;
        if (_experiments?.TryGetValue(experimentName, out variant) == true)
            return variant;
        if (Instance == null || Instance._experimentsPulled.Contains(experimentName))
            return 0;
        variant = GetExperimentDefault(experimentName);
        OnDefaultExperimentValueUsed?.Invoke(experimentName, variant);
        return variant;
    }

    public static int GetExperimentDefault(string experimentName) =>
        WQProtoDatabase.GetDataByTypeAndId<ProtoExperiment>(experimentName)?.defaultValue ?? 0;

    public static Dictionary<string, int>? GetExperiments() => _experiments;

    public override void Attached()
    {
        if (GetType() == typeof(ExperimentManager))
            Instance = this;
    }

    public override void Awake()
    {
        _experiments = [];
        WQStartupManager.AddInitializer(PopulateExperiments, typeof(WQQXAuthInitializer));
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.PlayerIDChanged -= OnPlayerIDChanged;
        if (!ReferenceEquals(Instance, this))
            return;
        _experiments = null;
        Instance = null;
    }

    public bool IsExperimentPulled(string experimentName) => _experimentsPulled.Contains(experimentName);

    /// <summary>Asks the service for the player's variants. False when nobody is signed in.</summary>
    public bool PullExperiments()
    {
        if (DaduClientV2.Singleton.CurrentSessionObject is not { PlayerId.Length: > 0 } session || _experiments == null)
            return false;
        QXExperimentManager.LogAndGetMultiWithVariantName([.. _experiments.Keys], session.PlayerId, OnAnswer);
        return true;
    }

    public BlobSaveDictionary GetBlobDataToSave() => new(((IDictionary)_experimentOverrides.Value).GetEnumerator());

    public void RestoreFromBlobData(OrderedMap? membersAndValues)
    {
        _experimentOverrides.Value = membersAndValues ?? [];
        KeepOverrides();
    }

    private IEnumerator PopulateExperiments()
    {
        if (WQProtoDatabase.instance == null)
            yield return Wait.EndOfFrame;
        foreach (var (id, record) in WQProtoDatabase.GetDataByType<ProtoExperiment>() ?? [])
            if (record.fetchFromServer)
                _experiments!.TryAdd(id, record.defaultValue);
        LoadExperimentsFromPrefs();
        if (PullExperiments())
        {
            for (var waited = 0f; waited < kSecondsToWaitOnExperiments && !_experimentsSavedToPrefs; waited += Clock.UnscaledDelta)
                yield return Wait.EndOfFrame;
            if (_experimentsSavedToPrefs)
                LoadExperimentsFromPrefs();
        }
        ExperimentsInitialized?.Invoke();
        WQEngineNotifications.PlayerIDChanged += OnPlayerIDChanged;
    }

    private void OnPlayerIDChanged(string newID)
    {
        if (DaduClientV2.Singleton.CurrentSessionObject?.PlayerId == newID)
            PullExperiments();
    }

    private void OnAnswer(OrderedMap? answer, string? error)
    {
        // The answer may come after the game has ended.
        if (answer == null || _experiments == null || !ReferenceEquals(Instance, this))
            return;
        foreach (var (name, value) in answer)
        {
            if (value is not OrderedMap entry || !entry.TryGetValue("variant", out var given) || !TryConvert(given, out var variant))
                continue;
            _experimentsPulled.Add(name);
            _experimentsToSaveToPreferences[name] = (long)variant;
            _experiments[name] = variant;
        }
        SaveExperimentsToPrefs();
    }

    private static bool TryConvert(object? value, out int variant)
    {
        try
        {
            variant = ExpressionValue.ToInt(value);
            return value != null;
        }
        catch (ExpressionException)
        {
            variant = 0;
            return false;
        }
    }

    private static bool TryParse(string? text, out int variant) => int.TryParse(text, CultureInfo.InvariantCulture, out variant);
}
