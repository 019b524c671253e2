namespace QX.Vdk;

/// <summary>A network that shows the player's achievements, in percent.</summary>
public interface IAchievementChannel
{
    void LoadAchievements(Action<IReadOnlyDictionary<string, float>> answer);

    /// <param name="showToaster">Whether the network also tells the player.</param>
    void ReportProgress(string id, float progress, bool showToaster);

    /// <summary>Starts all achievements over.</summary>
    void ResetProgress(Action<bool> answer);
}
