using QXGame;
using QXNet;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Neighbours on the town square, who talk while the player is there, and in letters to the player alone. Whoever has a voice in
/// "config/valley/private-chat.json" speaks with it.
/// </summary>
public sealed class ValleyChat : SavedComponent
{
    private const int FirstLines = 3, OpensAtLevel = 6;
    private const double SecondsBetweenLooks = 20.0;

    private static readonly PerRun<Dictionary<string, Spoken[]>> Voices = new(static () => Valley.Read<Dictionary<string, Spoken[]>>("valley/private-chat.json"));

    private readonly List<(double Due, Action Do)> soon = [];
    private readonly SmallTalk talk = new();

    private bool isPlayerThere;
    private double nextLine, nextLook;

    /// <summary>On which friends wrote first, and how many did.</summary>
    private int greetedDay, greeted;

    private static ValleyChat? Instance { get; set; }

    public override void Awake() => Instance = this;

    public override void OnDestroy() => Instance = null;

    public override void Update()
    {
        foreach (var act in soon.Where(static act => act.Due <= Clock.RealTime).ToList())
        {
            soon.Remove(act);
            act.Do();
        }
        if (Clock.RealTime >= nextLook)
        {
            nextLook = Clock.RealTime + SecondsBetweenLooks;
            WriteFirst();
        }
        if (!isPlayerThere || Clock.RealTime < nextLine)
            return;
        nextLine = Clock.RealTime + SmallTalk.Pause;
        SaySomething();
    }

    protected override void Exchange(SavedFields fields)
    {
        greetedDay = fields.Value("day", greetedDay);
        greeted = fields.Value("greeted", greeted);
    }

    /// <summary>Requests come on threads of their own.</summary>
    internal static void Serve(LocalGameLogic logic)
    {
        logic.Add(NetProtocols.C_UI_CHAT_GROUP_ENTER, static _ => Later(static chat => chat.Enter()));
        logic.Add(NetProtocols.C_UI_CHAT_GROUP_LEAVE, static _ => Later(static chat => chat.isPlayerThere = false));
        logic.Add(NetProtocols.C_UI_CHAT, static request =>
        {
            var heard = ChatMsg.Read(request);
            return Later(chat => chat.AnswerAll(heard.msg));
        });
        logic.Add(NetProtocols.C_UI_OFFLINE_MESSAGE, static request =>
        {
            request.ReadUInt64();
            var to = request.ReadUInt64();
            request.ReadInt32();
            return ChatMsg.Parse(request.ReadString16()) is { } heard && Valley.Find(to) is { } neighbour ? Later(chat => chat.Answer(neighbour, heard.msg)) : null;
        });
    }

    private static Action<DataStream>[]? Later(Action<ValleyChat> act)
    {
        App.Post(() =>
        {
            if (Instance is { } chat)
                act(chat);
        });
        return null;
    }

    /// <summary>A friend has a word for the player now and then. Whose last one was not read yet doesn't write again.</summary>
    private void WriteFirst()
    {
        if (WQLevelManager.CurLevel < OpensAtLevel || !SocketManager.IsOnline() || WQGameManager.VisitMode || !WQEntityChunkManager.AllEntitiesLoaded)
            return;
        var today = Valley.DayOf(Clock.LocalNow);
        if (today != greetedDay)
            (greetedDay, greeted) = (today, 0);
        if (greeted >= Valley.Rules.PrivateChat.FirstWordADay)
            return;
        var friends = Valley.Friends.Where(static one => one.IsHome && Voices.Value.ContainsKey($"{one.Id}")
            && ChatManager.Instance.ChatMsgDatas.GetValueOrDefault(one.Id) is not { unreadNum: > 0 }).ToArray();
        if (friends.Length == 0)
            return;
        greeted++;
        var writer = Random.Shared.GetItems(friends, 1)[0];
        SayToPlayer(writer, Random.Shared.GetItems(Voices.Value[$"{writer.Id}"].Where(static line => line.When == "talk").ToArray(), 1)[0].Said);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Somebody has been talking before.</summary>
    private void Enter()
    {
        isPlayerThere = true;
        nextLine = Clock.RealTime + SmallTalk.AnswerPause;
        for (var i = ChatManager.Instance.WorldMsgDatas.Count; i < FirstLines; i++)
            SaySomething();
    }

    private void SaySomething()
    {
        foreach (var (speaker, words, wait) in talk.Next([.. Valley.People.Where(static one => one.IsHome)]))
            if (wait == 0.0)
                SayToAll(speaker, words);
            else
                soon.Add((Clock.RealTime + wait, () => SayToAll(speaker, words)));
    }

    private void AnswerAll(string words)
    {
        var answer = ValleyTalk.Answer(words, out var mustBeSaid);
        var there = Valley.People.Where(one => mustBeSaid || one.IsHome).ToArray();
        if (answer is null || there.Length == 0)
            return;
        var speaker = Random.Shared.GetItems(there, 1)[0];
        soon.Add((Clock.RealTime + SmallTalk.AnswerPause, () => SayToAll(speaker, answer)));
    }

    /// <summary>What matters is answered as everybody would; all else in the neighbour's own voice, if there is one.</summary>
    private void Answer(Neighbour who, string words)
    {
        var answer = ValleyTalk.Answer(words, out var mustBeSaid, out var about);
        var kind = about switch
        {
            "hello" or "morning" => "hello",
            "bye" or "goodnight" => "bye",
            "thanks" => "thanks",
            "howareyou" or "bored" => "talk",
            "" or "else" or "sticker" => "unknown",
            _ => null,
        };
        if (!mustBeSaid && kind is not null && Voices.Value.GetValueOrDefault($"{who.Id}")?.Where(line => line.When == kind).ToArray() is { Length: > 0 } own)
            answer = Random.Shared.GetItems(own, 1)[0].Said;
        if (answer is not null)
            soon.Add((Clock.RealTime + SmallTalk.Between(Valley.Rules.PrivateChat.AnswerAfterSeconds), () => SayToPlayer(who, answer)));
    }

    private static void SayToAll(Neighbour who, string text) => Push(part =>
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_CHAT);
        part.WriteInt32(0);
        part.WriteUInt64(who.Id);
        part.WriteUInt64(0);
        part.WriteInt32(who.Level);
        part.WriteInt32(who.Face);
        part.WriteString16("");
        part.WriteString16(who.Name);
        part.WriteString16(text);
        part.WriteInt32(0);
    });

    private static void SayToPlayer(Neighbour who, string text) => Push(part =>
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_MESSAGE);
        part.WriteUInt64(who.Id);
        part.WriteUInt64(SocialNet.UserID);
        part.WriteByte((byte)FmMessage.MSG_TYPE_CHAT);
        part.WriteString16($"{new ChatMsg { srcUserId = who.Id, dstUserId = SocialNet.UserID, srcLevel = who.Level, srcFace = who.Face, srcName = who.Name, msg = text }}");
    });

    private static void Push(Action<DataStream> part) => StandIns.Game.Server.Push(LocalGameLogic.Lite(0, part));

    private sealed record Spoken(string When, string Text, string TextZh)
    {
        public string Said => Valley.InPlayersLanguage(Text, TextZh);
    }
}
