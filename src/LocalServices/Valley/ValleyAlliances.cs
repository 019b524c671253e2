using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Lets neighbours found alliances, answer requests, help each other and talk, through the same services and by the same rules as the player. What is
/// due follows from what the services know, so that nothing is lost while the game is closed.
/// </summary>
public sealed class ValleyAlliances : SavedComponent
{
    private const string Invitations = "AllianceInvites_";
    private const double SecondsBetweenLooks = 10.0, Hour = 3600.0;

    /// <summary>Neighbours wait this many times longer before they help each other, as the player may like to do it.</summary>
    private const float PlayerFirst = 4f;

    private static readonly string[] Hands = ["Gardener_01", "Fisherman_01", "Trainer_01"];

    private readonly SmallTalk talk = new();
    private int lastDay, lastInvitation, lastKnock;
    private double nextLook;

    private static LocalGuilds Guilds => StandIns.Guilds;

    private static LocalConversations Talk => StandIns.Conversations;

    private static string Player => AllianceManager.LocalPlayerId;

    private static ValleyRules.AlliancesRule Rule => Valley.Rules.Alliances;

    public override void Start() => Talk.Said += Hear;

    public override void OnDestroy() => Talk.Said -= Hear;

    public override void Update()
    {
        if (Clock.RealTime < nextLook || !AllianceManager.IsUnlocked || !WQEntityChunkManager.AllEntitiesLoaded || WQGameManager.VisitMode)
            return;
        nextLook = Clock.RealTime + SecondsBetweenLooks;
        LookAround();
    }

    protected override void Exchange(SavedFields fields)
    {
        // If the clock was set back, both days are today at the latest.
        var today = Clock.Today;
        lastInvitation = Math.Min(today, fields.Value("invitation", lastInvitation));
        lastKnock = Math.Min(today, fields.Value("knock", lastKnock));
    }

    /// <summary>Does all that is due now.</summary>
    private void LookAround()
    {
        var today = Clock.Today;
        if (today != lastDay || Guilds.GuildIdOf($"{Valley.Alliances[0].Members[0]}") is null)
        {
            lastDay = today;
            foreach (var alliance in Valley.Alliances)
                Gather(alliance);
            WQGameManager.RequestSaveUserBlob();
        }
        AnswerRequests();
        if (Guilds.GuildIdOf(Player) is { } own)
        {
            Greet(own);
            Help(own);
            Chat(own);
            Knock(own, today);
        }
        else
            Invite(today);
    }

    /// <summary>
    /// Founds an alliance if need be, and lets the neighbours join who have reached its level. Updates their cards, also of those whom the player has
    /// invited elsewhere.
    /// </summary>
    private static void Gather(ValleyAlliance alliance)
    {
        var people = alliance.Members.Select(Valley.Find).OfType<Neighbour>().OrderByDescending(static one => one.Level).ToList();
        var grown = people.FindAll(one => one.Level >= alliance.LevelRequirement);
        if (grown.Count == 0)
            return;
        var leader = $"{(grown.Find(static one => Guilds.GuildIdOf($"{one.Id}") is { } led && Guilds.Leads($"{one.Id}", led)) ?? grown[0]).Id}";
        if (Guilds.GuildIdOf(leader) is not { } id)
        {
            Guilds.Ask(leader, "POST", "guild", new OrderedMap
            {
                ["name"] = alliance.Name,
                ["description"] = alliance.Motto,
                ["creatorPlayerId"] = leader,
                ["inviteStatus"] = alliance.InviteStatus,
                ["meta"] = new OrderedMap
                {
                    ["banner"] = alliance.Banner, ["levelRequirement"] = (long)alliance.LevelRequirement, ["language"] = alliance.Language,
                },
            });
            if (Guilds.GuildIdOf(leader) is not { } founded)
                return;
            id = founded;
        }
        // The alliance may have been founded while the player used another language.
        foreach (var name in (string[])[alliance.EnglishName, alliance.NameZh])
            Guilds.Reword(id, "name", name, alliance.Name);
        foreach (var motto in (string[])[alliance.EnglishMotto, alliance.MottoZh])
            Guilds.Reword(id, "description", motto, alliance.Motto);
        foreach (var member in grown.Select(static one => $"{one.Id}").Where(static member => Guilds.GuildIdOf(member) is null))
        {
            Guilds.Ask(member, "POST", $"guild/{id}/pending/player/{member}");
            Guilds.Ask(leader, "POST", $"guild/{id}/pending/player/{member}");
        }
        foreach (var one in people)
            if (Guilds.GuildIdOf($"{one.Id}") is { } home)
                Describe(one, home, (int)(7f * alliance.KnightsADay * one.Gives / grown.Sum(static other => other.Gives)));
        var donated = (long)(alliance.KnightsDonated + alliance.KnightsADay * Valley.Age);
        Guilds.Ask(leader, "PUT", $"guild/{id}/currencies", new OrderedMap { ["knightsDonated"] = donated });
    }

    /// <summary>Updates what a member's card shows.</summary>
    private static void Describe(Neighbour one, string alliance, int knights)
    {
        var member = $"{one.Id}";
        Guilds.Ask(member, "PUT", $"player/{member}/currencies", new OrderedMap { ["stars"] = (long)one.Level });
        var card = new OrderedMap { ["stars"] = one.Level, ["knightsDonated"] = knights, ["playerLikes"] = one.Likes };
        Guilds.Ask(member, "PUT", $"guild/{alliance}/meta/membersData", new OrderedMap { [member] = card });
    }

    /// <summary>Lets alliances accept the player's requests to join, after a while.</summary>
    private static void AnswerRequests()
    {
        foreach (var asked in (Guilds.Ask(Player, "GET", $"player/{Player}/requests")["data"] as List<object?> ?? []).Cast<OrderedMap>())
        {
            var id = $"{asked["guildId"]}";
            if (Members(id).Find(one => Guilds.Leads($"{one.Id}", id)) is not { } leader)
                continue;
            var pending = (OrderedMap)Guilds.Ask($"{leader.Id}", "GET", $"guild/{id}/pending")["data"]!;
            var request = ((List<object?>)pending["users"]!).Cast<OrderedMap>().First(static one => (string)one["playerId"]! == Player);
            var minutes = Between(Rule.AcceptsAfterMinutes, leader.Luck(Clock.Today, Draw.Answer));
            if (WQTime.CurrentUnix() < (long)request["joinDate"]! / 1000 + 60f * minutes)
                continue;
            Guilds.Ask($"{leader.Id}", "POST", $"guild/{id}/pending/player/{Player}");
            Talk.Say($"{leader.Id}", "AllianceEvents_" + Player, "", new OrderedMap
            {
                ["allianceNotifType"] = nameof(AllianceNotificationType.JoinAccepted), ["allianceNotifId"] = id,
            });
        }
    }

    /// <summary>Lets members ask for a helping hand now and then, and lend one to whoever has asked. They also did so while the game was closed.</summary>
    private static void Help(string own)
    {
        var chat = LocalConversations.GuildChat(own);
        var said = Talk.Read(Player, chat);
        var answered = said.Where(static one => Type(one) == AllianceChatMessage.kTypeLendHero).Select(static one => SavedNumber(one, "replyTo")).ToHashSet();
        var requests = said.FindAll(static one => Type(one) == AllianceChatMessage.kTypeRequestHero);
        var members = Members(own);
        foreach (var request in requests.Where(request => !answered.Contains(request.Number)))
        {
            var minutes = Between(Rule.LendsAfterMinutes, Valley.Luck(0, (int)request.Number, Draw.Hand)) * (request.From == Player ? 1f : PlayerFirst);
            if (HomeSince(request.Time + 60.0 * minutes).Find(one => $"{one.Id}" != request.From) is not { } helper)
                continue;
            Say(helper, chat, "", AllianceChatMessage.kTypeLendHero,
                ("replyTo", request.Number), ("toId", request.From),
                ("lendHeroId", Hands[request.Number % Hands.Length]), ("lendTimestamp", WQTime.CurrentUnix()));
        }
        var due = 0.0;
        if (requests.FindLast(static one => one.From != Player) is { } last)
        {
            if (!answered.Contains(last.Number))
                return;
            due = last.Time + Hour * Between(Rule.AsksForHandsEveryHours, Valley.Luck(0, (int)last.Number, Draw.Wants));
        }
        if (HomeSince(due) is { Count: > 0 } asking)
            Say(asking[Rng.Shared.Next(asking.Count)], chat, "", AllianceChatMessage.kTypeRequestHero);

        // Nobody has been at home since a time that is still to come.
        List<Neighbour> HomeSince(double time) => members.FindAll(one => one.SecondsSinceHome <= WQTime.CurrentUnix() - time);
    }

    /// <summary>Lets members talk when nobody has said anything for long.</summary>
    private void Chat(string own)
    {
        var chat = LocalConversations.GuildChat(own);
        var last = Talk.Read(Player, chat).FindLast(static one => Type(one) == AllianceChatMessage.kTypeChat);
        if (last is not null && WQTime.CurrentUnix() < last.Time + Hour * Rule.TalksAfterHours)
            return;
        foreach (var (speaker, words, wait) in talk.Next([.. Members(own).Where(static one => one.IsHome)]))
            Soon(wait, () => Say(speaker, chat, words, AllianceChatMessage.kTypeChat));
    }

    /// <summary>Lets a neighbour join the player's own alliance every few days.</summary>
    private void Knock(string own, int today)
    {
        if (!Guilds.Leads(Player, own) || today < lastKnock + Rule.KnocksEveryDays)
            return;
        lastKnock = today;
        var level = QXUtil.GetOrDefault(Guilds.Ask(Player, "GET", $"guild/{own}/meta/levelRequirement")["data"] as OrderedMap ?? [], "levelRequirement", 0);
        if (Valley.People.Where(one => one.Level >= level && Guilds.GuildIdOf($"{one.Id}") is null).MaxBy(one => one.Luck(today, Draw.Knock)) is { } one)
            Join(one, own);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Lets a neighbour join an alliance, or ask to join if it isn't open to all.</summary>
    private static void Join(Neighbour one, string alliance)
    {
        Guilds.Ask($"{one.Id}", "POST", $"guild/{alliance}/pending/player/{one.Id}");
        Greet(alliance);
    }

    /// <summary>Gives a card to neighbours who are new in the player's alliance, and says in the chat that they are there.</summary>
    private static void Greet(string own)
    {
        var answer = Guilds.Ask(Player, "GET", $"guild/{own}/meta/{AllianceManager.kMetaGroupMembersData}")["data"] as OrderedMap;
        var cards = answer?.GetValueOrDefault(AllianceManager.kMetaGroupMembersData) as OrderedMap ?? [];
        foreach (var one in Members(own).Where(one => !cards.ContainsKey($"{one.Id}")))
        {
            Describe(one, own, 0);
            Say(one, LocalConversations.GuildChat(own), "", AllianceChatMessage.kTypePlayerJoined);
        }
    }

    /// <summary>Answers the player's invitation. A neighbour who already has an alliance stays there, and writes why.</summary>
    private static void AnswerInvitation(Neighbour asked)
    {
        if (Guilds.GuildIdOf(Player) is not { } own)
            return;
        if (asked != Valley.Mara && Guilds.GuildIdOf($"{asked.Id}") is null)
            Join(asked, own);
        else
            ValleyBook.Instance?.Promise("has-alliance", asked.Id);
    }

    private void Invite(int today)
    {
        if (WQLevelManager.CurLevel < Rule.InvitesFromLevel || today < lastInvitation + Rule.InviteEveryDays)
            return;
        lastInvitation = today;
        var hosts = Valley.Alliances.Where(static one => one.LevelRequirement <= WQLevelManager.CurLevel).ToList();
        var host = hosts[Rng.Shared.Next(hosts.Count)];
        if (host.Members.Select(Valley.Find).OfType<Neighbour>().FirstOrDefault(static one => Guilds.GuildIdOf($"{one.Id}") is not null) is not { } sender)
            return;
        var id = Guilds.GuildIdOf($"{sender.Id}")!;
        Talk.Say($"{sender.Id}", Invitations + Player, "", new OrderedMap
        {
            ["senderName"] = sender.Name,
            ["senderIsFriend"] = false,
            ["senderIsLeader"] = Guilds.Leads($"{sender.Id}", id),
            ["guildId"] = id,
            ["allianceName"] = host.Name,
            ["allianceBanner"] = host.Banner,
            ["replyTo"] = 0,
        });
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Answers invitations by the player, and what the player says in the alliance's chat: one member does so, now and then two.</summary>
    private void Hear(string conversation, string from, string text, OrderedMap meta)
    {
        if (from == Player && conversation.StartsWith(Invitations, StringComparison.Ordinal) && Valley.Find(conversation[Invitations.Length..]) is { } asked)
            Soon(SmallTalk.AnswerPause, () => AnswerInvitation(asked));
        if (from != Player || text.Length == 0 || Guilds.GuildIdOf(Player) is not { } own || conversation != LocalConversations.GuildChat(own))
            return;
        var rule = Valley.Rules.Chat;
        var answer = ValleyTalk.Answer(text, out var mustBeSaid);
        var there = Members(own).FindAll(one => mustBeSaid || one.IsHome);
        if (answer is null || there.Count == 0)
            return;
        var wait = 0.0;
        foreach (var one in Rng.Shared.GetItems(there.ToArray(), 1 + (!mustBeSaid && Rng.Shared.NextSingle() < rule.SecondAnswerChance ? 1 : 0)).Distinct())
        {
            var words = wait == 0.0 ? answer : ValleyTalk.Answer(text, out _);
            wait += Between(rule.AnswerAfterSeconds, Rng.Shared.NextSingle());
            if (wait <= rule.AnswerAfterSeconds[1] || words != answer)
                Soon(wait, () => Say(one, conversation, one.Say(words!), AllianceChatMessage.kTypeChat));
        }
    }

    private void Soon(double seconds, Action act) => Tween.Pause((float)seconds, this).InRealTime().Then(act);

    private static void Say(Neighbour who, string chat, string text, string type, params (string Key, object Value)[] more)
    {
        var meta = new OrderedMap { ["type"] = type, ["playerName"] = who.Name, ["playerLevel"] = who.Level };
        foreach (var (key, value) in more)
            meta[key] = value;
        try
        {
            Talk.Say($"{who.Id}", chat, text, meta);
        }
        catch (ServiceRefusal)
        {
            // The neighbour has left the alliance meanwhile.
        }
    }

    private static List<Neighbour> Members(string guild) =>
    [
        .. ((Guilds.Ask(Player, "GET", $"guild/{guild}/members")["data"] as OrderedMap)?["members"] as List<object?> ?? []).Cast<OrderedMap>()
            .Select(static one => Valley.Find($"{one["playerId"]}")).OfType<Neighbour>(),
    ];

    private static string Type(LocalMessage message) => QXUtil.GetOrDefault(message.Meta, "type", "");

    private static long SavedNumber(LocalMessage message, string key) => QXUtil.GetOrDefault(message.Meta, key, 0L);

    private static float Between(int[] range, float luck) => float.Lerp(range[0], range[1], luck);
}
