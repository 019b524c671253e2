namespace Shopvane;

/// <summary>Now and then a friend from the neighbourhood uses a speed seed on something that grows on the farm, and stays for the day.</summary>
public static class NeighbourHelp
{
    private const int FriendsForCompany = 10;
    private const float CompanyChance = 0.3f;

    /// <summary>Lets a friend come. False when there is none, or nothing that grows.</summary>
    public static bool Come()
    {
        var growing = WQEntitiesManager.Instance?.Owner.GetAllInChildren<MillStage>().FindAll(static mill => mill.Wait && !mill.HasFriendsHelp) ?? [];
        if (growing.Count == 0 || FriendSystemManager.FriendList.Count == 0)
            return false;
        var friend = Rng.Pick(FriendSystemManager.FriendList);
        var field = Rng.Pick(growing).GetId();
        NeighborVisitManager.SpeedSeedReceived((long)friend.uid, field);
        // A player with many friends may see two of them over one field.
        if (FriendSystemManager.FriendList.Count >= FriendsForCompany && Rng.Value < CompanyChance)
            NeighborVisitManager.SpeedSeedReceived((long)Rng.Pick(FriendSystemManager.FriendList).uid, field);
        HeroManager.Instance?.SpawnAndIntroduceFriend(FriendInfo.From(friend));
        if (HUD.Instance is { Owner.ActiveInHierarchy: true })
            ToasterHelper.ShowInfoToaster(GameText.Of("friend_helped", friend.name), 2f);
        WQEngineNotifications.RaiseSound("sndCoopRecvHelpingHand");
        return true;
    }
}
