namespace Shopvane;

/// <summary>For what can only be done on the farm: whoever asks in the shop is taken there first.</summary>
public static class OnTheFarm
{
    private const float LookSeconds = 8f;

    private static readonly PerRun<double> ledAt = new(static () => double.NegativeInfinity);

    /// <summary>The player has just been led to what he asked for: no story may take his eyes off it.</summary>
    public static bool IsLed => Clock.RealTime - ledAt.Value < LookSeconds;

    /// <summary>The player is in the shop.</summary>
    public static bool IsFar => MarketHud.Instance is { InSupermarket: true };

    /// <summary>The player is on a farm, the own or a friend's.</summary>
    public static bool IsThere => HUD.Instance.Alive()?.Owner.ActiveInHierarchy == true;

    /// <summary>Closes what is open, and goes on once the player's own farm is there.</summary>
    public static bool Go(Action lead)
    {
        ledAt.Value = Clock.RealTime;
        WQUIManager.Instance?.CloseAllDialogs(false);
        Routines.Run(WQUIManager.Instance!.Owner, LeadWhenThere(lead));
        return true;
    }

    private static IEnumerator LeadWhenThere(Action lead)
    {
        while (WQUIManager.Instance?.AnyOpenDialogs() == true)
            yield return null;
        // From a friend's market the way leads over the own one.
        if (MarketHud.isVisitMode)
            MarketHud.Instance.Alive()?.OnBack();
        while (CloudTransition.flag)
            yield return null;
        if (!IsThere)
            MarketHud.Instance.Alive()?.OnBack();
        if (WQGameManager.VisitMode)
            HUD.Instance.Alive()?.GoHome();
        // Once the clouds begin to part. Whoever could not leave just then isn't led later, when he has something else in mind.
        while (CloudTransition.flag || WQGameManager.VisitModeLoading)
            yield return null;
        if (!IsThere || WQGameManager.VisitMode)
            yield break;
        ledAt.Value = Clock.RealTime;
        lead();
    }
}
