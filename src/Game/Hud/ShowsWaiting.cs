namespace Shopvane;

/// <summary>Shows a sign at something in the valley while the player has something free there.</summary>
public sealed class ShowsWaiting : Component
{
    private const float Seconds = 1f;

    /// <summary>The name of the market's entry that counts it.</summary>
    public string entry = "";

    public SceneObject sign;

    public override void OnEnable() => StartRoutine(Watch());

    private IEnumerator Watch()
    {
        while (true)
        {
            sign.Active = !MarketHud.isVisitMode && HudEntry.Find(entry, HudPlace.Market).Waiting?.Invoke() > 0;
            yield return Wait.RealSeconds(Seconds);
        }
    }
}
