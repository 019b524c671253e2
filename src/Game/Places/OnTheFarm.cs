namespace Shopvane;

/// <summary>For what can only be done on the farm: whoever asks in the shop is taken there first.</summary>
public static class OnTheFarm
{
    /// <summary>The player is in the shop.</summary>
    public static bool IsFar => MarketHud.Instance is { InSupermarket: true };

    /// <summary>The player is on a farm, the own or a friend's.</summary>
    public static bool IsThere => HUD.Instance.Alive()?.Owner.ActiveInHierarchy == true;

    /// <summary>Closes what is open, and goes on once the player's own farm is there.</summary>
    public static bool Go(Action lead)
    {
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
        if (IsThere && !WQGameManager.VisitMode)
            lead();
    }
}
