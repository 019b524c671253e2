using System.Globalization;

namespace Shopvane;

/// <summary>Lets testers choose the variants of experiments.</summary>
public partial class ExperimentManager
{
    /// <summary>Puts this player into a variant. The saved game keeps it.</summary>
    public static void Debug_SetExperimentOverride(string experimentName, int variant)
    {
        if (string.IsNullOrEmpty(experimentName))
            return;
        _experimentOverrides.Value[experimentName] = variant.ToString(CultureInfo.InvariantCulture);
        SaveNow();
    }

    public static void Debug_ClearExperimentOverride(string experimentName)
    {
        if (!string.IsNullOrEmpty(experimentName) && _experimentOverrides.Value.Remove(experimentName))
            SaveNow();
    }

    /// <summary>Puts this player into a variant until the game ends.</summary>
    public static void Debug_SetExperiment(string experimentName, int variant)
    {
        if (!string.IsNullOrEmpty(experimentName) && _experiments != null)
            _experiments[experimentName] = variant;
    }

    private static void SaveNow()
    {
        // Stored here as well: once the last override is cleared, the saved game has no entry that would say so.
        KeepOverrides();
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        WQGameManager.CloudSyncNow();
    }
}
