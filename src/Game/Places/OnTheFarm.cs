namespace Shopvane;

/// <summary>For what can only be done on the farm: a player who is in the shop is taken there first.</summary>
public static class OnTheFarm
{
    private const float LookSeconds = 8f;

    private static readonly PerRun<double> ledAt = new(static () => double.NegativeInfinity);

    /// <summary>Whether the player was just led to something. No story may distract from it.</summary>
    public static bool IsLed => Clock.RealTime - ledAt.Value < LookSeconds;

    /// <summary>Whether the player is in the shop.</summary>
    public static bool IsFar => MarketHud.Instance is { InSupermarket: true };

    /// <summary>Whether the player is on a farm, at home or at a friend's.</summary>
    public static bool IsThere => HUD.Instance.Alive()?.Owner.ActiveInHierarchy == true;

    /// <summary>Closes what is open, takes the player to their own farm, and goes on there.</summary>
    public static bool Go(Action lead)
    {
        ledAt.Value = Clock.RealTime;
        WQUIManager.Instance?.CloseAllDialogs(immediately: false);
        MarketDecorationSetting.CloseTool();
        Routines.Run(WQUIManager.Instance!.Owner, LeadWhenThere(lead));
        return true;
    }

    private static IEnumerator LeadWhenThere(Action lead)
    {
        while (WQUIManager.Instance?.AnyOpenDialogs() == true)
            yield return null;
        // From a friend's market, the way leads through the player's own.
        if (MarketHud.isVisitMode)
            MarketHud.Instance.Alive()?.OnBack();
        while (CloudTransition.flag)
            yield return null;
        if (!IsThere)
            MarketHud.Instance.Alive()?.OnBack();
        if (WQGameManager.VisitMode)
            HUD.Instance.Alive()?.GoHome();
        // Goes on once the clouds begin to part. A player who couldn't leave just then isn't led there later, with something else in mind.
        while (CloudTransition.flag || WQGameManager.VisitModeLoading)
            yield return null;
        if (!IsThere || WQGameManager.VisitMode)
            yield break;
        ledAt.Value = Clock.RealTime;
        Attention.NoteLead();
        lead();
    }
}
