using QX.Vdk.GuildsModelV2;

namespace Shopvane;

/// <summary>A member of an alliance, or somebody who would like to be one.</summary>
public sealed class AllianceMemberInfo(string guildId, GuildMemberDataModel member)
{
    public string GuildId => guildId;

    public string Id { get; } = member.PlayerId ?? "";

    public double JoinDateSeconds { get; } = (member.JoinDate ?? 0) / 1000.0;

    public IReadOnlyList<string> Roles { get; } = member.Roles ?? [];

    public bool IsLeader => Roles.Contains("LEADER");

    public bool IsRequestingMembership => Roles.Contains("REQUESTER");

    /// <summary>The member's level. Until a member has published it, the list of friends may know it.</summary>
    public long Stars { get; private set; } = Haoyou.friendInfoDic.GetValueOrDefault(member.PlayerId ?? "")?.level ?? 0;

    /// <summary>How many knights the member has lent in the last seven days.</summary>
    public long KnightsDonated { get; private set; }

    public long PlayersThatLikeMe { get; private set; }

    public bool IsMe => Id == AllianceManager.LocalPlayerId;

    public bool IsFriend => Haoyou.friendInfoDic.ContainsKey(Id);

    public string Name => NameOf(Id);

    public int Face => FaceOf(Id);

    /// <summary>The name that a player has everywhere in the valley; a general word for somebody who isn't known here.</summary>
    public static string NameOf(string? playerId) => playerId == AllianceManager.LocalPlayerId
        ? GameRegister.getPlayerName()
        : Find(playerId)?.NameInPlayersLanguage ?? VLoc.T("Dialogs", "UnknownPlayer") ?? "";

    public static int FaceOf(string? playerId) => Find(playerId)?.headIcon ?? 1;

    /// <summary>Takes over what the member has published in the alliance.</summary>
    internal void Read(OrderedMap summary)
    {
        Stars = SavedValue.Read(summary, "stars", Stars);
        KnightsDonated = SavedValue.Read(summary, "knightsDonated", KnightsDonated);
        PlayersThatLikeMe = SavedValue.Read(summary, "playerLikes", PlayersThatLikeMe);
    }

    private static PlayerConf? Find(string? playerId) => MarketConfManager.instance?.lstPlayersConf.Find(one => $"{one.uid}" == playerId);
}
