namespace Shopvane;

/// <summary>Changes the records that an experiment names, once the player's variants are known.</summary>
public static class GameExperimentOverrideManager
{
    public const string TableId = "ExperimentOverrideTable";

    public static void Initialize()
    {
        ExperimentManager.ExperimentsInitialized -= OnExperimentsLoaded;
        ExperimentManager.ExperimentsInitialized += OnExperimentsLoaded;
    }

    public static void OnExperimentsLoaded() => LoadOverrides(ProcessData());

    /// <summary>The changes that the tables make for this player, in their order.</summary>
    public static List<ExperimentOverrideData> ProcessData()
    {
        var changes = new List<ExperimentOverrideData>();
        foreach (var table in WQProtoDatabase.GetTopLevelMultiscopeEntries<ProtoDataOverrideTable>(TableId))
            foreach (var row in table.Entries ?? [])
                if (ExperimentManager.GetExperimentVariant(row.experimentName) is > 0 and var variant
                    && row.overrideValues?.Split(';') is { } values && variant <= values.Length)
                    changes.Add(new(WQProtoDatabase.GetDataByTypeAndId<ProtoData>(row.protoObjectId), row.overrideFieldIndex, values[variant - 1]));
        return changes;
    }

    /// <summary>Makes the changes. One that fails is logged and left out.</summary>
    public static void LoadOverrides(List<ExperimentOverrideData> finalOverrides)
    {
        foreach (var (record, path, value) in finalOverrides)
        {
            try
            {
                if (record != null && path != null)
                    WQProtoSerializer2Overrides.OverrideValue(record, path, value);
            }
            catch (Exception e) when (e is FormatException or OverflowException)
            {
                Log.Warning($"The experiment's value {path} of {record!.id} stays as it is: {e.Message}");
            }
        }
    }
}
