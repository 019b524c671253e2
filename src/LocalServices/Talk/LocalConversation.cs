using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>A conversation as the service keeps it, in a file of its own. Only the latest messages are kept.</summary>
internal sealed class LocalConversation
{
    private const int LongestText = 500, LongestMeta = 4 << 10, MostMessages = 200;

    private readonly ServiceMemory memory;

    public LocalConversation(string id)
    {
        Id = id;
        memory = new ServiceMemory("talk-" + Uri.EscapeDataString(id));
        ComeBackToToday();
    }

    public string Id { get; }

    /// <summary>Players who are told at once about new messages.</summary>
    public OrderedMap Subscribers => Map("subscribers");

    /// <summary>Messages by their numbers, oldest first.</summary>
    public OrderedMap Messages => Map("messages");

    /// <summary>The number of the last message that each player has read.</summary>
    public OrderedMap Readers => Map("readers");

    public string? Creator => memory.Content.GetValueOrDefault("creator") as string;

    public static double Now => Math.Round((Clock.UtcNow - DateTime.UnixEpoch).TotalSeconds, 3);

    /// <summary>Players whose messages this player doesn't want to see.</summary>
    public OrderedMap HiddenBy(string player)
    {
        var hidden = Map("hidden");
        if (hidden.GetValueOrDefault(player) is not OrderedMap users)
            hidden[player] = users = [];
        return users;
    }

    public void Begin(string player)
    {
        if (Creator is not null)
            return;
        memory.Content["creator"] = player;
        memory.Content["creationTime"] = Now;
    }

    /// <returns>The number of the new message.</returns>
    public long Say(string player, string text, string meta)
    {
        if (meta.Length > LongestMeta)
            throw new ServiceRefusal("Too much is sent along");
        var number = LocalGuild.Number(memory.Content.GetValueOrDefault("last")) + 1;
        // The game tells messages apart by their times, so no two may have the same one.
        var time = Math.Max(Now, QXUtil.GetOrDefault(memory.Content, "modifiedTime", 0.0) + 0.001);
        (memory.Content["last"], memory.Content["modifiedTime"]) = (number, time);
        Messages[$"{number}"] = new OrderedMap
        {
            ["qid"] = player,
            ["creationTime"] = time,
            ["text"] = text.Length > LongestText ? text[..LongestText] : text,
            ["meta"] = meta,
        };
        while (Messages.Count > MostMessages)
            Messages.RemoveAt(0);
        return number;
    }

    /// <summary>The conversation's data as the service sends it, without the messages.</summary>
    public OrderedMap Describe() => new()
    {
        ["id"] = Id,
        ["gameID"] = DeviceInfo.Current.AppId,
        ["snid"] = (int)QX.Vdk.VDKSNID.Anonymous,
        ["creator"] = Creator,
        ["creationTime"] = memory.Content.GetValueOrDefault("creationTime") ?? 0.0,
        ["modifiedTime"] = memory.Content.GetValueOrDefault("modifiedTime") ?? 0.0,
        ["subscribers"] = Subscribers,
    };

    public void Save() => memory.Save();

    public void Forget() => memory.Forget();

    /// <summary>
    /// Moves messages out of the future after the clock was set back, as players would wait until then for the next one. They
    /// move to yesterday, so that none of them looks new.
    /// </summary>
    private void ComeBackToToday()
    {
        const string Changed = "modifiedTime", Created = "creationTime";
        var last = QXUtil.GetOrDefault(memory.Content, Changed, 0.0);
        if (last <= Now)
            return;
        var yesterday = Now - WQTime.DAY;
        memory.Content[Changed] = yesterday;
        foreach (var said in Messages.Values.OfType<OrderedMap>())
            said[Created] = QXUtil.GetOrDefault(said, Created, 0.0) - last + yesterday;
    }

    private OrderedMap Map(string key)
    {
        if (memory.Content.GetValueOrDefault(key) is not OrderedMap map)
            memory.Content[key] = map = [];
        return map;
    }
}
