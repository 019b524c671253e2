namespace Shopvane;

/// <summary>A companion on the farm: a tap opens the companions' dialog, while newcomers get a greeting.</summary>
public class HerosTouch : WQTouchBehavior
{
    internal const int LastLevelOfGreetings = 4;
    private const float GreetingSeconds = 2f;

    /// <summary>The greeting's sound.</summary>
    public string clip = "";

    public JueseEnum character;

    private double greetedUntil;

    /// <summary>Always returns false, so that the tap also does whatever else it does here.</summary>
    public override bool OnTap()
    {
        if (WQGameManager.VisitMode || Get<BuildingHero>() is { IsIdle: false })
            return false;
        if (WQLevelManager.CurLevel > LastLevelOfGreetings)
            DialogManager.Instance?.Add(() => JueseUpDialog.Open(character, JueseUpDialog.TappedOnFarm));
        else if (clip.Length > 0 && Clock.Time >= greetedUntil)
        {
            greetedUntil = Clock.Time + GreetingSeconds;
            WQEngineNotifications.RaiseSound(clip);
        }
        return false;
    }
}
