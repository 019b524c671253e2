/*
 * Builds the addresses for a guild's members, bans, join requests and invitations, and hands each
 * one to the shared Call with an HTTP verb and a callback. The verb carries the meaning, so one
 * address can serve to read, add and remove. Ids pass through Segment, so a slash in an id can't
 * add a level to the address. When a player's id is null, the two One helpers use the PlayerId of
 * the current session, read at the time of the call. None of these operations sends a payload.
 */
using QX.Vdk.GuildsModelV2;

namespace QX.Vdk;

public static partial class GuildsV2
{
    /// <summary>The members of a guild. Without a player's id, most operations are about the player who is signed in.</summary>
    public static class Members
    {
        public static void Get(string guildId, Callback<GuildMembersDataModel>? callback) => Call("get", Path(guildId), null, callback);

        public static void GetPlayerData(string guildId, string? playerId, Callback<GuildMembershipDataModel>? callback) =>
            Call("get", One(guildId, playerId), null, callback);

        /// <summary>
        /// Uses the same address as GetPlayerData, and is likewise answered with one membership
        /// instead of the list of members.
        /// </summary>
        public static void AddPlayerToGuild(string guildId, string? playerId, Callback<GuildMembershipDataModel>? callback) =>
            Call("put", One(guildId, playerId), null, callback);

        public static void RemovePlayerFromGuild(string guildId, string? playerId, Callback<GuildMembersDataModel>? callback) =>
            Call("delete", One(guildId, playerId), null, callback);

        /// <summary>
        /// With guild "g", player "p" and role "scout" the address is
        /// guild/g/members/player/p/role/scout.
        /// </summary>
        public static void AddRole(string guildId, string? playerId, string role, Callback<GuildMembersDataModel>? callback) =>
            Call("put", $"{One(guildId, playerId)}/role/{Segment(role)}", null, callback);

        public static void RemoveRole(string guildId, string? playerId, string role, Callback<GuildMembersDataModel>? callback) =>
            Call("delete", $"{One(guildId, playerId)}/role/{Segment(role)}", null, callback);

        public static void GetPlayersWithRole(string guildId, string role, Callback<GuildMembersDataModel>? callback) =>
            GetPlayersWithRoles(guildId, [role], callback);

        /// <summary>
        /// EncodeCSV joins first and escapes afterwards, so the roles "a" and "b" become a%2Cb and
        /// stay one segment of the address.
        /// </summary>
        public static void GetPlayersWithRoles(string guildId, string[] roles, Callback<GuildMembersDataModel>? callback) =>
            Call("get", $"{Path(guildId)}/roles/{EncodeCSV(roles)}", null, callback);

        /// <summary>The id has to be given here, so that players can't ban themselves by accident.</summary>
        public static void Ban(string guildId, string playerId, Callback<GuildBannedUsersDataModel>? callback) =>
            Call("put", $"{Path(guildId)}/player/{Segment(playerId)}/banned", null, callback);

        /// <summary>
        /// The address has to stay the same as in Ban, because only the verb tells the two apart.
        /// </summary>
        public static void Unban(string guildId, string playerId, Callback<GuildBannedUsersDataModel>? callback) =>
            Call("delete", $"{Path(guildId)}/player/{Segment(playerId)}/banned", null, callback);

        public static void GetBannedPlayers(string guildId, Callback<GuildBannedUsersDataModel>? callback) =>
            Call("get", $"{Path(guildId)}/banned", null, callback);

        private static string Path(string guildId) => $"guild/{Segment(guildId)}/members";

        /// <summary>
        /// If the id is null and nobody is signed in, the last segment is empty.
        /// </summary>
        private static string One(string guildId, string? playerId) => $"{Path(guildId)}/player/{Segment(playerId ?? PlayerId)}";
    }

    /// <summary>Requests to join and invitations that wait for an answer.</summary>
    public static class Pending
    {
        public static void Get(string guildId, int? offset, int? limit, bool? excludeOtherGuildMembers, Callback<GuildPendingUsersDataModel>? callback)
        {
            // A key is added only if its argument has a value, so an offset of 0 is sent but a
            // null one isn't. The arguments 0, null and true give
            // offset=0&excludeOtherGuildMembers=true.
            var query = new OrderedDictionary<string, string>();
            if (offset is { } first)
                query["offset"] = $"{first}";
            if (limit is { } most)
                query["limit"] = $"{most}";
            // Spelled out because formatting a bool would give "True" or "False" with a capital.
            if (excludeOtherGuildMembers is { } excludes)
                query["excludeOtherGuildMembers"] = excludes ? "true" : "false";
            Call("get", $"guild/{Segment(guildId)}/pending?{EncodeQuery(query)}", null, callback);
        }

        /// <summary>Asks to join, or joins an open guild. With the id of another player, invites that player or accepts the player's request.</summary>
        public static void PostRequestOrInvite(string guildId, string? playerId, Callback<GuildMembersDataModel>? callback) =>
            Call("post", One(guildId, playerId), null, callback);

        public static void DeleteRequestOrInvite(string guildId, string? playerId, Callback<GenericDataModel>? callback) =>
            Call("delete", One(guildId, playerId), null, callback);

        private static string One(string guildId, string? playerId) => $"guild/{Segment(guildId)}/pending/player/{Segment(playerId ?? PlayerId)}";
    }
}
