namespace QX.Vdk;

/// <summary>A network that shows what the player has achieved, in percent.</summary>
public interface IAchievementChannel
{
    void LoadAchievements(Action<IReadOnlyDictionary<string, float>> answer);

    /// <param name="showToaster">The player hears of it from the network, too.</param>
    void ReportProgress(string id, float progress, bool showToaster);

    /// <summary>Begins all of them anew.</summary>
    void ResetProgress(Action<bool> answer);
}
