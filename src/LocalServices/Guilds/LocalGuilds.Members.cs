/*
 * Carries out requests that concern one guild. ObeyInGuild picks the action by method and path and
 * hands everything below "members" to ObeyMembers. Checks come before changes: a Check that fails
 * ends the request with its ResultCode, so a refused request should leave the guild as it was.
 * Joining runs through the pending list, where a person waits as REQUESTER or INVITED until
 * AskToJoin or InviteOrAccept finds the matching other half and calls Enter.
 */
using System.Web;
using QX.Vdk.GuildsModelV2;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

public sealed partial class LocalGuilds
{
    /// <summary>
    /// The roles that ChangeRole may give or take. CREATOR is missing on purpose of the check
    /// there: a request for it is refused with GUILD_ROLE_NOT_ALLOWED.
    /// </summary>
    private static readonly string[] Roles = [LocalGuildPerson.Leader, LocalGuildPerson.Member];

    private (ResultCode, object?) ObeyInGuild(string player, string method, LocalGuild guild, string[] path, string query, object? body)
    {
        // Somebody who isn't a member gives null here, which counts as not being leader.
        var isLeader = guild.Member(player)?.Is(LocalGuildPerson.Leader) == true;
        switch (method, path)
        {
            case ("GET", []):
                return Well(guild.Describe(CurrenciesOf));
            case ("GET", ["full"]):
                return Well(DescribeFully(guild));
            case ("DELETE", []):
                Lead();
                // The leader has to be the last member, so the others must leave or be removed
                // first.
                Check(guild.Members.Count == 1, ResultCode.GUILD_IS_NOT_EMPTY);
                Leave(guild, player);
                return Well(new OrderedMap());
            case ("GET", ["attributes", .. var keys]):
                return Well(Choose(guild.Attributes, keys));
            // Takes "meta" alone or with one segment, which names keys of the top level. With two
            // segments the next case applies, where the first one names a group:
            // "meta/membersData/p1" reads the entry p1 within membersData.
            case ("GET", ["meta", .. var keys and ([] or [_])]):
                return Well(Choose(guild.Meta, keys));
            case ("GET", ["meta", var group, var keys]):
                // A group that doesn't exist reads as empty and isn't created.
                return Well(Choose(guild.Meta.GetValueOrDefault(group) as OrderedMap ?? [], [keys]));
            case ("GET", ["currencies", .. var keys]):
                return Well(Choose(guild.Currencies(CurrenciesOf), keys));
            case ("PUT", ["attributes"]):
                Lead();
                PutAttributes(guild, Map(body));
                break;
            case ("PUT", ["meta"]):
                Lead();
                // Merge replaces whole values, so writing this key here would wipe out what all
                // members have stored under it.
                Check(!Map(body).ContainsKey(LocalGuild.MembersData), ResultCode.PERMISSION_DENIED);
                Merge(guild.Meta, Map(body));
                break;
            case ("DELETE", ["meta", var keys]):
                Lead();
                RemoveKeys(guild.Meta, keys);
                break;
            case ("PUT", ["meta", var group]):
                // Checked before the group is created, so that a refused request leaves no empty
                // group behind. For the members' data a leader, too, may only write under their
                // own id.
                Check(MayWrite(group, Map(body).Keys), ResultCode.PERMISSION_DENIED);
                if (guild.Meta.GetValueOrDefault(group) is not OrderedMap values)
                    guild.Meta[group] = values = [];
                Merge(values, Map(body));
                break;
            case ("DELETE", ["meta", var group, var keys]):
                // More generous than writing: the leader may also remove what other members have
                // stored.
                Check(isLeader || MayWrite(group, keys.Split(',')), ResultCode.PERMISSION_DENIED);
                RemoveKeys(guild.Meta.GetValueOrDefault(group) as OrderedMap ?? [], keys);
                break;
            case ("PUT", ["currencies"]):
                Lead();
                Merge(guild.OwnCurrencies, Map(body), isNumbers: true);
                // Answers with the sum that includes the members' amounts, not just with the
                // guild's own amounts that were changed.
                return Well(guild.Currencies(CurrenciesOf));
            case ("POST", ["currencies", "transaction"]):
                Lead();
                // Works on the guild's own amounts alone. What members have shows up in the sum
                // but can't be spent here.
                return Well(Transact(guild.OwnCurrencies, body));
            case ("GET", ["pending"]):
                Lead();
                return Well(DescribePending(guild, query));
            case ("POST", ["pending", "player", var id]):
                // The parts of the tuple are evaluated from left to right, so the members are
                // described after the player has joined or been invited.
                return (id == player ? AskToJoin(guild, player) : InviteOrAccept(guild, player, id, isLeader), guild.DescribeMembers());
            case ("DELETE", ["pending", "player", var id]):
                // The leader turns somebody down, or the player takes back a request or declines
                // an invitation.
                Check(isLeader || id == player, ResultCode.PERMISSION_DENIED);
                Check(guild.Wish(id) is not null, ResultCode.PLAYER_WAS_NOT_INVITED_OR_REQUESTED);
                guild.RemoveWish(id);
                return Well(new OrderedMap());
            case (_, ["members", .. var rest]):
                return ObeyMembers(player, method, guild, rest, isLeader);
            default:
                throw new GuildRefusal(ResultCode.NOT_IMPLEMENTED);
        }
        // Reached by the cases that break, which have changed attributes or meta. The others have
        // returned their own answer.
        Touch(guild);
        return Well(guild.Describe(CurrenciesOf));

        void Lead() => Check(isLeader, ResultCode.PERMISSION_DENIED);

        // Each key must be the player's own id. An empty list of keys passes for a member, but
        // then there is nothing to write either.
        bool MayWrite(string group, IEnumerable<string> keys) =>
            group == LocalGuild.MembersData ? guild.Member(player) is not null && keys.All(key => key == player) : isLeader;
    }

    /// <summary>
    /// The path comes without its leading "members". Cases that break answer with the member list
    /// as it is after the change.
    /// </summary>
    private (ResultCode, object?) ObeyMembers(string player, string method, LocalGuild guild, string[] path, bool isLeader)
    {
        switch (method, path)
        {
            case ("GET", []):
                break;
            case ("GET", ["roles", var roles]):
                var wanted = roles.Split(',');
                // One of the wanted roles is enough: "LEADER,MEMBER" finds those who have either.
                var found = guild.Members.Where(member => wanted.Any(member.Is)).Select(static member => member.Json).ToList<object?>();
                return Well(new OrderedMap { ["guildId"] = guild.Id, ["memberCount"] = found.Count, ["members"] = found });
            case ("GET", ["banned"]):
                return Well(DescribeBanned(guild));
            case ("GET", ["player", var id]):
                return Well(DescribeMembership(guild, Member(guild, id)));
            case ("PUT", ["player", var id]):
                // Only for open guilds, because there AskToJoin lets the player in at once and the
                // lookup below finds them as a member.
                Check(id == player && guild.InviteStatus == GuildInviteStatus.OPEN, ResultCode.PERMISSION_DENIED);
                AskToJoin(guild, player);
                return Well(DescribeMembership(guild, Member(guild, id)));
            case ("DELETE", ["player", var id]):
                // Looked up before the permission is checked, so an unknown id gives
                // GUILD_MEMBER_NOT_FOUND to everybody.
                var leaving = Member(guild, id);
                // Members may go by themselves whatever their role. A leader may remove others,
                // except the creator.
                Check(id == player || isLeader && !leaving.Is(LocalGuildPerson.Creator), ResultCode.PERMISSION_DENIED);
                Leave(guild, id);
                break;
            case ("PUT" or "DELETE", ["player", var id, "role", var role]):
                Check(isLeader, ResultCode.PERMISSION_DENIED);
                ChangeRole(guild, Member(guild, id), role, isGiven: method == "PUT");
                break;
            case ("PUT" or "DELETE", ["player", var id, "banned"]):
                // Somebody who isn't a member gives null, which is not true, so outsiders can be
                // banned as well.
                Check(isLeader && id != player && guild.Member(id)?.Is(LocalGuildPerson.Creator) != true, ResultCode.PERMISSION_DENIED);
                if (method == "PUT")
                    Ban(guild, id);
                else
                    Check(guild.Banned.Remove(id), ResultCode.PLAYER_IS_NOT_BANNED);
                return Well(DescribeBanned(guild));
            default:
                throw new GuildRefusal(ResultCode.NOT_IMPLEMENTED);
        }
        return Well(guild.DescribeMembers());
    }

    private static void ChangeRole(LocalGuild guild, LocalGuildPerson member, string role, bool isGiven)
    {
        Check(Roles.Contains(role), ResultCode.GUILD_ROLE_NOT_ALLOWED);
        if (isGiven)
        {
            Check(!member.Is(role), ResultCode.PLAYER_ROLE_EXISTS);
            member.Roles.Add(role);
            return;
        }
        Check(member.Is(role), ResultCode.PLAYER_ROLE_DOES_NOT_EXIST);
        var leaders = guild.Members.Count(static one => one.Is(LocalGuildPerson.Leader));
        // MEMBER can't be taken away, and neither can LEADER from the last one who has it: with
        // two leaders the removal goes through, with one it is refused.
        Check(role != LocalGuildPerson.Member && leaders > 1, ResultCode.GUILD_MEMBER_IS_LAST_PERSON);
        member.Roles.Remove(role);
    }

    private void Ban(LocalGuild guild, string id)
    {
        Check(!guild.Banned.Contains(id), ResultCode.PLAYER_IS_ALREADY_BANNED);
        guild.Banned.Add(id);
        // Does nothing if no wish waits. Otherwise the wish would outlast the ban, and
        // InviteOrAccept could still let the player in.
        guild.RemoveWish(id);
        if (guild.Member(id) is not null)
            Leave(guild, id);
    }

    private ResultCode AskToJoin(LocalGuild guild, string player)
    {
        Check(guild.Member(player) is null, ResultCode.PLAYER_ALREADY_IN_GUILD);
        Check(GuildOf(player) is null, ResultCode.PLAYER_IN_ANOTHER_GUILD);
        Check(!guild.Banned.Contains(player), ResultCode.PLAYER_WAS_BANNED);
        // An invitation counts like an open door: it lets the player into a CLOSED or even a
        // SECRET guild without anybody's consent.
        var isInvited = guild.Wish(player)?.Is(LocalGuildPerson.Invited) == true;
        Check(isInvited || guild.InviteStatus != GuildInviteStatus.SECRET, ResultCode.GUILD_DOES_NOT_ACCEPT_REQUEST_TO_JOIN);
        if (isInvited || guild.InviteStatus == GuildInviteStatus.OPEN)
        {
            Enter(guild, new LocalGuildPerson(player, LocalGuildPerson.Member));
            return isInvited ? ResultCode.SUCCESS : ResultCode.REQUEST_JOIN_OPEN_GUILD_SUCCEEDED;
        }
        // An invited player has already entered above, so a wish that is found here is an earlier
        // request.
        Check(guild.Wish(player) is null, ResultCode.PLAYER_ALREADY_REQUESTED);
        Check(!guild.IsFull, ResultCode.GUILD_IS_FULL);
        guild.AddWish(new LocalGuildPerson(player, LocalGuildPerson.Requester));
        return ResultCode.REQUEST_JOIN_CLOSED_GUILD_SUCCEEDED;
    }

    /// <summary>
    /// The player acts for somebody else, id. If nothing waits for id, this invites them; if they
    /// have asked to join, it accepts them.
    /// </summary>
    private ResultCode InviteOrAccept(LocalGuild guild, string player, string id, bool isLeader)
    {
        // Any member may invite, but accepting a request further down takes a leader.
        Check(guild.Member(player) is not null, ResultCode.PERMISSION_DENIED);
        Check(guild.Member(id) is null, ResultCode.PLAYER_ALREADY_IN_GUILD);
        Check(GuildOf(id) is null, ResultCode.PLAYER_IN_ANOTHER_GUILD);
        if (guild.Wish(id) is not { } wish)
        {
            // Needed only without a wish: Ban removes a waiting one, and new wishes are made only
            // after a look at the bans.
            Check(!guild.Banned.Contains(id), ResultCode.PLAYER_WAS_BANNED);
            guild.AddWish(new LocalGuildPerson(id, LocalGuildPerson.Invited));
            return ResultCode.INVITE_JOIN_SUCCEEDED;
        }
        Check(wish.Is(LocalGuildPerson.Requester), ResultCode.PLAYER_ALREADY_INVITED);
        Check(isLeader, ResultCode.PERMISSION_DENIED);
        Enter(guild, new LocalGuildPerson(id, LocalGuildPerson.Member));
        return ResultCode.INVITE_JOIN_REQUEST_ACCEPTED;
    }

    private static void PutAttributes(LocalGuild guild, OrderedMap news)
    {
        Check(!news.ContainsKey("name"), ResultCode.PERMISSION_DENIED);
        // Compares with the exact names, so numbers and other spellings are refused; otherwise
        // LocalGuild.InviteStatus would read an unknown text as OPEN. A missing status is fine, as
        // the old one stays.
        Check(!news.TryGetValue("inviteStatus", out var status) || Enum.GetNames<GuildInviteStatus>().Contains(status), ResultCode.INVALID_PARAMETERS);
        Merge(guild.Attributes, news);
    }

    private static LocalGuildPerson Member(LocalGuild guild, string id) => guild.Member(id) ?? throw new GuildRefusal(ResultCode.GUILD_MEMBER_NOT_FOUND);

    private static OrderedMap DescribeBanned(LocalGuild guild) =>
        new() { ["guildId"] = guild.Id, ["bannedUsers"] = guild.Banned, ["bannedUserCount"] = guild.Banned.Count };

    private OrderedMap DescribePending(LocalGuild guild, string query)
    {
        var asked = HttpUtility.ParseQueryString(query);
        // Filters before skipping, so the offset counts only players who pass the filter. Without
        // a limit all the rest are returned.
        var users = guild.Pending.Where(one => asked["excludeOtherGuildMembers"] != "true" || GuildOf(one.Id) is null)
            .Skip(asked.Number("offset")).Take(asked.Number("limit", int.MaxValue)).Select(static one => one.Json).ToList<object?>();
        // The count is that of the returned page, not of everybody who waits.
        return new OrderedMap { ["guildId"] = guild.Id, ["userCount"] = users.Count, ["users"] = users };
    }
}
