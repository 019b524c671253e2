namespace Shopvane;

public partial class ExperimentManager
{
    private void LoadExperimentsFromPrefs()
    {
        if (Json.ReadMap(Prefs.GetString(kExperimentsOverridePrefKey)) is { } overrides)
            _experimentOverrides.Value = overrides;
        if (Prefs.HasKey(kExperimentsPulled))
        {
            _experimentsPulled.Clear();
            if (Json.Read(Prefs.GetString(kExperimentsPulled)) is List<object?> names)
                _experimentsPulled.UnionWith(names.OfType<string>());
        }
        if (!Prefs.HasKey(kExperimentsPrefKey))
            return;
        _experimentsToSaveToPreferences = Json.ReadMap(Prefs.GetString(kExperimentsPrefKey)) ?? [];
        foreach (var (name, value) in _experimentsToSaveToPreferences)
            if (TryParse(ExpressionValue.ToText(value), out var variant))
                _experiments![name] = variant;
    }

    private static void KeepOverrides() => Prefs.SetString(kExperimentsOverridePrefKey, Json.Write(_experimentOverrides.Value));

    private void SaveExperimentsToPrefs()
    {
        Prefs.SetString(kExperimentsPulled, Json.Write(_experimentsPulled.ToList<object?>()));
        Prefs.SetString(kExperimentsPrefKey, Json.Write(_experimentsToSaveToPreferences));
        Prefs.Save();
        _experimentsSavedToPrefs = true;
    }
}
