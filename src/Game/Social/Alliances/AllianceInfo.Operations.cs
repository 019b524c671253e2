using QX.Vdk.GuildsModelV2;

namespace Shopvane;

public sealed partial class AllianceInfo
{
    private const string Asked = "Alliance_Founding", Left = "Alliance_Leaving";

    /// <summary>Founds an alliance. The price is taken once the alliance has appeared, at the next start if need be.</summary>
    /// <param name="callback">Gets the answer once the player's alliance has been fetched again.</param>
    public static void Create(
        string name, string description, string bannerIcon, int levelRequirement, string language, bool privateGuild,
        Action<GuildsV2.CallbackArgs<CreatedObject<FullGuildDataModel>>> callback)
    {
        var wish = new GuildCreateParameters(name, description)
        {
            InviteStatus = privateGuild ? GuildInviteStatus.CLOSED : GuildInviteStatus.OPEN,
            Meta = Rules(bannerIcon, levelRequirement, language),
        };
        Prefs.SetString(Asked, name);
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        GuildsV2.Guild.Create(wish, args =>
        {
            if (args.Result == GuildsV2.Result.Success)
                AllianceManager.RaiseAllianceCreate(!privateGuild, levelRequirement, language);
            AllianceManager.Refresh(_ => callback(args));
        });
    }

    /// <summary>Takes the price for founding this alliance, if that is still to be done.</summary>
    internal void Settle()
    {
        if (!Prefs.HasKey(Asked))
            return;
        if (LocalPlayerIsLeader && Name == Prefs.GetString(Asked))
            InventoryHelper.Currency?.Remove("coin", Math.Min(AllianceManager.AllianceCreationCost, InventoryHelper.CountOf("coin")), "CreateAlliance");
        Prefs.DeleteKey(Asked);
    }

    /// <summary>Leaves the alliance. The knights that the player has lent there are forgotten once the service says that the player is gone.</summary>
    public void Leave(Action<GuildsV2.CallbackArgs> callback)
    {
        Prefs.SetString(Left, Id);
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        // If the answer got lost, the player may be gone all the same.
        Remove(null, args => AllianceManager.Refresh(_ => callback(Equals(AllianceManager.CurrentAlliance) ? args : AllianceProgrammaticResultArgs.Done)));
    }

    /// <summary>Called whenever the service has told which alliance the player belongs to, if any.</summary>
    internal static void SettleLeaving(string? present)
    {
        var left = Prefs.GetString(Left);
        if (left.Length == 0 || left == present)
            return;
        Prefs.DeleteKey(Left);
        AllianceManager.ResetKnightsDonated();
        AllianceManager.RaiseAllianceQuit(left);
    }

    /// <param name="playerName">The name that the others read in the chat; null says nothing there.</param>
    public void KickMember(string playerId, string? playerName, Action<GuildsV2.CallbackArgs>? callback) => Remove(playerId, args =>
    {
        if (args.Result == GuildsV2.Result.Success)
        {
            if (playerName is not null)
                AllianceManager.SendCustomMessageToChat(Id, new AllianceChatMessage(AllianceChatMessage.kTypePlayerKicked) { KickedName = playerName });
            SendNotificationToMember(playerId, AllianceNotificationType.Kicked);
            AllianceManager.RaiseAllianceEjectMember(Id);
        }
        callback?.Invoke(args);
    });

    public void PromoteMember(string playerId, Action<GuildsV2.CallbackArgs>? callback) => GuildsV2.Members.AddRole(
        Id, playerId, "LEADER",
        Tell<GuildMembersDataModel>(playerId, AllianceNotificationType.Promoted, AllianceManager.RaiseAlliancePromoteMember, callback));

    public void AcceptRequest(string playerId, Action<GuildsV2.CallbackArgs>? callback) => GuildsV2.Pending.PostRequestOrInvite(
        Id, playerId,
        Tell<GuildMembersDataModel>(playerId, AllianceNotificationType.JoinAccepted, AllianceManager.RaiseAllianceAcceptMember, callback));

    public void DenyRequest(string playerId, Action<GuildsV2.CallbackArgs>? callback) => GuildsV2.Pending.DeleteRequestOrInvite(
        Id, playerId,
        Tell<GenericDataModel>(playerId, AllianceNotificationType.JoinDenied, null, callback));

    public void EditDetails(string description, string bannerIcon, int levelRequirement, string language, bool isPublic, Action<GuildsV2.CallbackArgs> callback)
    {
        var attributes = new OrderedMap { ["description"] = description, ["inviteStatus"] = isPublic ? GuildInviteStatus.OPEN : GuildInviteStatus.CLOSED };
        GuildsV2.Guild.Attributes.Put(Id, attributes, put =>
        {
            if (put.Result != GuildsV2.Result.Success)
            {
                callback(put);
                return;
            }
            GuildsV2.Guild.Meta.Put(Id, Rules(bannerIcon, levelRequirement, language), args =>
            {
                if (args is { Result: GuildsV2.Result.Success, ResponseContainer.SingleItem: { } guild })
                    LoadGuild(guild);
                callback(args);
            });
        });
    }

    private static OrderedMap Rules(string banner, int level, string language) =>
        new() { ["banner"] = banner, ["levelRequirement"] = (long)level, ["language"] = language };

    /// <param name="playerId">Null for the player himself.</param>
    private void Remove(string? playerId, Action<GuildsV2.CallbackArgs> callback) => GuildsV2.Guild.MetaGroup.Delete(
        Id, AllianceManager.kMetaGroupMembersData, playerId ?? AllianceManager.LocalPlayerId,
        _ => GuildsV2.Members.RemovePlayerFromGuild(Id, playerId, args => callback(args)));

    private GuildsV2.Callback<T> Tell<T>(
        string playerId, AllianceNotificationType type, Action<string>? raise, Action<GuildsV2.CallbackArgs>? callback)
        where T : class, ILoadJson, new() => args =>
        {
            if (args.Result == GuildsV2.Result.Success)
            {
                SendNotificationToMember(playerId, type);
                raise?.Invoke(Id);
            }
            callback?.Invoke(args);
        };

    private void SendNotificationToMember(string playerId, AllianceNotificationType type) => AllianceManager.EventMessenger.SendMessageTo(
        playerId, "", new OrderedMap { [AllianceManager.kAllianceNotifTypeKey] = $"{type}", [AllianceManager.kAllianceNotifIdKey] = Id }, null);
}
