namespace Shopvane;

/// <summary>Now and then a friend from the neighbourhood brings a speed seed to something that grows on the farm, and stays for the day.</summary>
public static class NeighbourHelp
{
    /// <summary>Until somebody who was asked is there.</summary>
    private const float SecondsOnTheWay = 20f;

    private const string AskedOn = "AskedFriendsForSeedOn";

    /// <summary>Asks the neighbours for a seed. Once a day one of them has time.</summary>
    public static void Ask()
    {
        var isHeard = OnceADay.Take(AskedOn);
        ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", isHeard ? "OutOfSpeedSeed_Asked" : "OutOfSpeedSeed_AskedToday") ?? "", 2f);
        if (isHeard && WQEntitiesManager.Instance is { } farm)
            Routines.Run(farm.Owner, ComeSoon());
    }

    private static IEnumerator ComeSoon()
    {
        yield return Wait.Seconds(SecondsOnTheWay);
        Come();
    }

    /// <summary>False when nobody has time, or nothing to do.</summary>
    public static bool Come()
    {
        var growing = WQEntitiesManager.Instance?.Owner.GetAllInChildren<MillStage>().FindAll(static mill => mill.Wait && !mill.HasFriendsHelp) ?? [];
        if (growing.Count == 0 || FriendSystemManager.FriendList.Count == 0)
            return false;
        var friend = Rng.Pick(FriendSystemManager.FriendList);
        NeighborVisitManager.SpeedSeedReceived((long)friend.uid, Rng.Pick(growing).GetId());
        if (HeroManager.Instance is { } heroes && heroes.GetHero($"{friend.uid}") == null)
            heroes.SpawnAndIntroduceFriend(FriendInfo.From(friend));
        if (HUD.Instance is { Owner.ActiveInHierarchy: true })
            ToasterHelper.ShowInfoToaster(GameText.Of("friend_helped", friend.name), 2f);
        WQEngineNotifications.RaiseSound("sndCoopRecvHelpingHand");
        return true;
    }
}
