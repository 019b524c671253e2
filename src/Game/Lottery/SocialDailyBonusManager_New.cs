namespace Shopvane;

/// <summary>The daily bonus wheel. It is not open yet.</summary>
public class SocialDailyBonusManager_New : Component
{
    /// <summary>0 while the wheel is closed.</summary>
    public int SDBStatus => 0;
}
