using System.Globalization;

namespace Shopvane;

/// <summary>For testers.</summary>
public partial class ExperimentManager
{
    /// <summary>Puts this player into a variant, also after the next start.</summary>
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

    /// <summary>Until the game ends.</summary>
    public static void Debug_SetExperiment(string experimentName, int variant)
    {
        if (!string.IsNullOrEmpty(experimentName) && _experiments != null)
            _experiments[experimentName] = variant;
    }

    private static void SaveNow()
    {
        // The last one that goes leaves nothing in the save that would say so.
        KeepOverrides();
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        WQGameManager.CloudSyncNow();
    }
}
