namespace Shopvane;

/// <summary>Achievements are not open yet.</summary>
public class WQAchievementManager : Component
{
    public static bool CheckRequested { get; private set; }

    /// <summary>Achievements are to be checked again.</summary>
    public static void RequestAchievementCheck() => CheckRequested = true;
}
