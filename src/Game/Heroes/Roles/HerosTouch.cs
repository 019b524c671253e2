namespace Shopvane;

/// <summary>A companion who stands on the farm: a tap leads to what there is to know; newcomers get a greeting.</summary>
public class HerosTouch : WQTouchBehavior
{
    internal const int LastLevelOfGreetings = 4;
    private const float GreetingSeconds = 2f;

    /// <summary>The greeting's sound.</summary>
    public string clip = "";

    public JueseEnum character;

    private double greetedUntil;

    /// <summary>Whatever else a tap does here, it does as well.</summary>
    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent || WQGameManager.VisitMode || Get<BuildingHero>() is { IsIdle: false })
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
