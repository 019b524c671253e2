using System.Globalization;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Keeps what players say to each other, and tells listeners at once. Only members see a guild's chat. A letter box, whose name ends with its
/// owner's id, takes letters from everybody and shows them to its owner alone. Neighbours speak through <see cref="Say"/> and listen to
/// <see cref="Said"/>. Only used on the game's thread.
/// </summary>
public sealed class LocalConversations
{
    private const int LongestId = 100;

    private readonly Dictionary<string, LocalConversation> open = [];
    private readonly AnsweredRequests<OrderedMap> answered = new();
    private readonly LocalGuilds guilds;
    private readonly LocalRealtime realtime;

    /// <summary>Somebody has said something: the conversation, the speaker, the words, and the data that came along.</summary>
    public event Action<string, string, string, OrderedMap>? Said;

    public LocalConversations(LocalGuilds guilds, LocalRealtime realtime)
    {
        (this.guilds, this.realtime) = (guilds, realtime);
        guilds.Dissolved += guild => Forget(GuildChat(guild));
    }

    public static string GuildChat(string guild) => $"guild_{guild}_chat";

    /// <returns>The message's number.</returns>
    /// <exception cref="ServiceRefusal">The player may not talk in this conversation.</exception>
    public long Say(string player, string conversationId, string text, OrderedMap? meta = null) =>
        Say(player, Open(conversationId), text, Json.Write(meta ?? []));

    /// <summary>The messages of a conversation, oldest first.</summary>
    public List<LocalMessage> Read(string player, string conversationId)
    {
        var conversation = Open(conversationId);
        CheckReader(player, conversation);
        return [.. conversation.Messages.Select(static said => Message(long.Parse(said.Key, CultureInfo.InvariantCulture), (OrderedMap)said.Value!))];

        static LocalMessage Message(long number, OrderedMap said) =>
            new(number, $"{said["qid"]}", $"{said["text"]}", Json.ReadMap($"{said["meta"]}") ?? [], QXUtil.GetOrDefault(said, "creationTime", 0.0));
    }

    /// <param name="playerOf">Finds the player of an account.</param>
    internal void Serve(LocalServiceCalls calls, Func<long, string> playerOf)
    {
        Add("create", (player, conversation, _) => conversation.Describe());
        Add("join", (player, conversation, _) =>
        {
            conversation.Subscribers[player] = LocalConversation.Now;
            return new OrderedMap { [conversation.Id] = conversation.Describe() };
        });
        Add("subscribe", (player, conversation, _) => conversation.Subscribers[player] = LocalConversation.Now);
        Add("unsubscribe", (player, conversation, _) => conversation.Subscribers.Remove(player));
        Add("remove", (player, conversation, _) =>
        {
            Check(conversation.Creator == player && GuildOf(conversation.Id) is null);
            Forget(conversation.Id);
            return null;
        });
        Add("message", (player, conversation, arguments) => answered.Once(
            Text(Json.ReadMap(Text(arguments, "meta")) ?? [], RequestNumbers.Key),
            () => new OrderedMap { ["messageID"] = Say(player, conversation, Text(arguments, "text"), Text(arguments, "meta")) }));
        Add("editMessage", (player, conversation, arguments) => Own(player, conversation, arguments)["meta"] = Text(arguments, "meta"));
        Add("removeMessage", (player, conversation, arguments) =>
        {
            if (OwnerOf(conversation.Id) != player)
                Own(player, conversation, arguments);
            return conversation.Messages.Remove(Text(arguments, "messageID"));
        });
        Add("markRead", (player, conversation, arguments) =>
            conversation.Readers[player] = long.TryParse(Text(arguments, "messageID"), CultureInfo.InvariantCulture, out var number)
                ? number
                : throw new ServiceRefusal("No message has such a number"));
        Add("hideUsers", (player, conversation, arguments) => conversation.HiddenBy(player)[Text(arguments, "offensiveQIDs")] = 1);
        Add("showUsers", (player, conversation, arguments) => conversation.HiddenBy(player).Remove(Text(arguments, "offensiveQIDs")));
        // Nobody is there to read a report, but the reported player is hidden from now on.
        Add("reportMessage", (player, conversation, arguments) => conversation.HiddenBy(player)[$"{Find(conversation, arguments)["qid"]}"] = 1);
        Add("reportUsers", (player, conversation, arguments) => conversation.HiddenBy(player)[Text(arguments, "offensiveQIDs")] = 1);
        calls.Add("Conversation.get", (arguments, account) =>
        {
            var ids = arguments.GetValueOrDefault("ids") as List<object?> ?? [];
            return new OrderedMap(ids.Select(id => KeyValuePair.Create($"{id}", (object?)Describe(playerOf(account), Open($"{id}"), arguments))));
        });
        calls.Add("Conversation.getConversationInfoList", (_, account) =>
        {
            var subscribed = open.Values.Where(one => one.Subscribers.ContainsKey(playerOf(account)));
            return new OrderedMap(subscribed.Select(static one => KeyValuePair.Create(one.Id, (object?)one.Describe())));
        });

        void Add(string name, Func<string, LocalConversation, OrderedMap, object?> answer) => calls.Add("Conversation." + name, (arguments, account) =>
        {
            var conversation = Open(Text(arguments, "id"));
            var player = playerOf(account);
            CheckMember(player, conversation);
            conversation.Begin(player);
            var done = answer(player, conversation, arguments);
            if (open.ContainsKey(conversation.Id))
                conversation.Save();
            return done as OrderedMap ?? [];
        });
    }

    /// <summary>
    /// Corrects the data that comes with a message, as the game believes what it says about the speaker. Only leaders may send news of a place in an
    /// alliance, only members may invite, and only the owner of a letter box may answer or cross out what lies there.
    /// </summary>
    private string MakeTrue(string player, LocalConversation conversation, string sent)
    {
        var meta = Json.ReadMap(sent) ?? [];
        if (GuildOf(conversation.Id) is { } guild)
        {
            meta.Remove("csOP");
            meta.Remove("csUSER");
            (meta["fromId"], meta["isLeader"]) = (player, guilds.Leads(player, guild));
        }
        else if (conversation.Id.StartsWith("AllianceEvents_", StringComparison.Ordinal))
            Check(guilds.Leads(player, Text(meta, "allianceNotifId")));
        else if (conversation.Id.StartsWith("AllianceInvites_", StringComparison.Ordinal))
        {
            Check(Text(meta, "replyTo") is "" or "0" ? guilds.GuildIdOf(player) == Text(meta, "guildId") : OwnerOf(conversation.Id) == player);
            meta["senderPlayerId"] = player;
        }
        return Json.Write(meta);
    }

    private long Say(string player, LocalConversation conversation, string text, string meta)
    {
        CheckMember(player, conversation);
        meta = MakeTrue(player, conversation, meta);
        conversation.Begin(player);
        var number = conversation.Say(player, text, meta);
        conversation.Save();
        var said = (OrderedMap)conversation.Messages[$"{number}"]!;
        foreach (var listener in conversation.Subscribers.Keys)
            if (MayRead(listener, conversation) && !conversation.HiddenBy(listener).ContainsKey(player))
                realtime.Push(listener, "idarwin from:conversation msg:" + Json.Write(new OrderedMap
                {
                    ["fromqid"] = player,
                    ["appid"] = DeviceInfo.Current.AppId,
                    ["msg"] = Json.Write(new OrderedMap(said) { ["conversationID"] = conversation.Id, ["messageID"] = number }),
                }));
        Said?.Invoke(conversation.Id, player, $"{said["text"]}", Json.ReadMap(meta) ?? []);
        return number;
    }

    private OrderedMap Describe(string player, LocalConversation conversation, OrderedMap arguments)
    {
        CheckReader(player, conversation);
        var filters = arguments.GetValueOrDefault("filters") as OrderedMap ?? [];
        var wanted = filters.GetValueOrDefault("attrs") as List<object?> ?? [];
        var described = conversation.Describe();
        if (wanted.Contains("readers"))
            described["readers"] = new OrderedMap { [player] = conversation.Readers.GetValueOrDefault(player) ?? 0 };
        if (wanted.Contains("hiddenUsers"))
            described["hiddenUsers"] = conversation.HiddenBy(player);
        if (wanted.Contains("messages"))
            described["messages"] = Choose(conversation, filters.GetValueOrDefault("range") as OrderedMap ?? [], conversation.HiddenBy(player));
        return described;
    }

    /// <summary>Picks the messages from the first wanted number on or, without one, the latest.</summary>
    private static OrderedMap Choose(LocalConversation conversation, OrderedMap range, OrderedMap hidden)
    {
        var (begin, end) = (Number(range, "begin", 0), Number(range, "end", long.MaxValue));
        var limit = (int)Math.Min(Number(range, "limit", int.MaxValue), int.MaxValue);
        var messages = conversation.Messages
            .Where(said => long.Parse(said.Key, CultureInfo.InvariantCulture) is var number && number >= begin && number <= end)
            .Select(MarkIfHidden);
        return new OrderedMap(begin > 0 ? messages.Take(limit) : messages.TakeLast(limit));

        KeyValuePair<string, object?> MarkIfHidden(KeyValuePair<string, object?> message)
        {
            var said = (OrderedMap)message.Value!;
            return hidden.ContainsKey($"{said["qid"]}") ? new(message.Key, new OrderedMap(said) { ["visibility"] = "userHidden" }) : message;
        }
    }

    private LocalConversation Open(string id)
    {
        if (id.Length is 0 or > LongestId)
            throw new ServiceRefusal("No conversation has such a name");
        if (!open.TryGetValue(id, out var conversation))
            open[id] = conversation = new LocalConversation(id);
        return conversation;
    }

    private void Forget(string id)
    {
        Open(id).Forget();
        open.Remove(id);
    }

    private void CheckMember(string player, LocalConversation conversation) =>
        Check(GuildOf(conversation.Id) is not { } guild || guilds.BelongsTo(player, guild));

    private void CheckReader(string player, LocalConversation conversation) => Check(MayRead(player, conversation));

    private bool MayRead(string player, LocalConversation conversation) =>
        GuildOf(conversation.Id) is { } guild ? guilds.BelongsTo(player, guild) : OwnerOf(conversation.Id) is not { } owner || owner == player;

    private static void Check(bool isAllowed)
    {
        if (!isAllowed)
            throw new ServiceRefusal("This conversation is not yours", "permission");
    }

    private static string? GuildOf(string id) => id.Split('_') is ["guild", var guild, "chat"] ? guild : null;

    /// <summary>The owner of a letter box, from a name such as "Invitations_7", or "Invitations_104:7" with a network's number.</summary>
    private static string? OwnerOf(string id) =>
        id.Split('_') is [_, var key] && key.Split(':')[^1] is { Length: > 0 } owner && owner.All(char.IsAsciiDigit) ? owner : null;

    private static OrderedMap Find(LocalConversation conversation, OrderedMap arguments) =>
        conversation.Messages.GetValueOrDefault(Text(arguments, "messageID")) as OrderedMap ?? throw new ServiceRefusal("Nobody has said that");

    private static OrderedMap Own(string player, LocalConversation conversation, OrderedMap arguments)
    {
        var said = Find(conversation, arguments);
        Check(said["qid"] as string == player);
        return said;
    }

    private static string Text(OrderedMap arguments, string key) => $"{arguments.GetValueOrDefault(key)}";

    private static long Number(OrderedMap range, string key, long standard) =>
        long.TryParse(Text(range, key), CultureInfo.InvariantCulture, out var number) ? number : standard;
}
