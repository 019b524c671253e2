using QX.Vdk.VLocalization;
using QXGame;
using QXNet;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Lets neighbours talk on the town square while the player is there, and write to the player alone. Some have lines of their own
/// for that in "config/valley/private-chat.json".
/// </summary>
public sealed class ValleyChat : SavedComponent
{
    private const int AfterHeader = 25;
    private const int FirstLines = 3;
    private const double SecondsBetweenLooks = 20.0;

    /// <summary>One line in this many is an entrance, or news of a small animal.</summary>
    private const int NewsOneLineIn = 6;

    private const int NightOwlOneIn = 8;

    /// <summary>A player who first comes to the square within this many days is greeted as a newcomer.</summary>
    private const int DaysNew = 7;

    /// <summary>How rarely friends who write first send a red packet along, and the gems in it.</summary>
    private const int PacketOneDayIn = 15, PacketGems = 6;

    private static readonly PerRun<Dictionary<string, Spoken[]>> Voices =
        new(static () => Valley.Read<Dictionary<string, Spoken[]>>("valley/private-chat.json"));

    private readonly SmallTalk talk = new();

    private bool isPlayerThere;
    private double nextLine, nextLook;

    /// <summary>The day on which friends last wrote first, and how many did.</summary>
    private int greetedDay, greeted;

    private bool isKnown;

    /// <summary>Deeds of the player that nobody on the square has mentioned yet.</summary>
    private List<string> news = [];

    private static ValleyChat? Instance { get; set; }

    public override void Awake()
    {
        Instance = this;
        WQLevelManager.LevelUp += OnLevelUp;
        WQEngineNotifications.DeedDone += OnDeed;
    }

    public override void OnDestroy()
    {
        WQLevelManager.LevelUp -= OnLevelUp;
        WQEngineNotifications.DeedDone -= OnDeed;
        Instance = null;
    }

    public override void Update()
    {
        if (Clock.RealTime >= nextLook)
        {
            nextLook = Clock.RealTime + SecondsBetweenLooks;
            WriteFirst();
        }
        if (!isPlayerThere || Clock.RealTime < nextLine)
            return;
        nextLine = Clock.RealTime + SmallTalk.Pause;
        SaySomething(WhoIsUp());
    }

    /// <summary>Notes something that the player has done. Neighbours mention it once, when the player is there to hear it.</summary>
    /// <param name="about">The deed's name in "config/valley/world-chat.json", such as "player-level".</param>
    internal static void Note(string about)
    {
        if (Instance is not { } chat || chat.news.Contains(about))
            return;
        chat.news.Add(about);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Adds the answers for the chats to the game server, which calls them on other threads.</summary>
    internal static void Serve(LocalGameLogic logic)
    {
        logic.Add(NetProtocols.C_UI_CHAT_GROUP_ENTER, static request =>
        {
            var group = request.ReadInt32();
            Later(static chat => chat.Enter());
            return [part => Write(part, NetProtocols.UI_TYPE_CHATGROUP, $"valley-{group}")];
        });
        logic.AddBetweenFrames(NetProtocols.C_UI_USERINFO, static request => (ulong)request.ReadInt64(), static who => [part => DescribeState(part, who)]);
        // The request also names the player, who is known from the sign-in.
        logic.AddBetweenFrames(NetProtocols.C_UI_ANI, static request =>
        {
            request.ReadString16();
            return request.ReadString16();
        }, static show => [part => Write(part, NetProtocols.UI_TYPE_ANI, GameRegister.getPlayerName(), show)]);
        logic.Server.Add(NetProtocols.STATELESS_MESSAGE_PROTOCOL, NetProtocols.CHAT_REQUEST, static payload =>
        {
            var request = new DataStream(payload) { Position = AfterHeader };
            var to = request.ReadUInt64();
            request.Skip("ii");
            Hear(to, ChatMsg.Read(request));
            return null;
        });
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
            if (ChatMsg.Parse(request.ReadString16()) is { } heard)
                Hear(to, heard);
            return null;
        });
    }

    /// <summary>Lets neighbours thank the player for a red packet, if the player is on the square.</summary>
    internal static void ThankForPacket()
    {
        if (Instance is { isPlayerThere: true } chat)
            chat.Soon(SmallTalk.AnswerPause, () => chat.Say(chat.talk.Next(WhoIsUp(), SmallTalk.PlayersPacket)));
    }

    internal static void ComeIn(Neighbour who) => Push(part => Write(part, NetProtocols.UI_TYPE_ANI, who.Name, $"{DrawEntrance()}"));

    /// <summary>The number of one of the entrances.</summary>
    internal static int DrawEntrance() => Rng.Shared.Next(SelectBigFace.ENTER_SHOW_START_INDEX, SelectBigFace.Count + 1);

    /// <summary>Lets a neighbour tell of one of their small animals. The line leads to it.</summary>
    internal static void ShowAnimal(Neighbour who)
    {
        var animals = BuiltInFarm.KindsOfSmallAnimals($"{who.Id}");
        SayToAll(who, SquareNews.RaisedAnimal + animals[(int)(who.Luck(0, Draw.Likes) * (animals.Count - 0.01f))].name);
    }

    /// <summary>Sends the player a red packet with a few gems.</summary>
    internal static void GivePacket(Neighbour who) => SayToPlayer(who, $"{PacketGems}", ChatManager.CHAT_TYPE_RED_PACKET);

    /// <summary>Sends everybody a message from the game itself.</summary>
    internal static void Announce(string text) => SayToAll(new ChatMsg { srcFace = 1, msg = text });

    internal static ChatMsg MessageFrom(Neighbour who, string text) =>
        new() { srcUserId = who.Id, srcLevel = who.Level, srcFace = who.Face, srcName = who.Name, msg = text };

    protected override void Exchange(SavedFields fields)
    {
        greetedDay = fields.Value("day", greetedDay);
        greeted = fields.Value("greeted", greeted);
        isKnown = fields.Value("known", isKnown);
        news = fields.Texts("news", news);
    }

    private static void OnLevelUp(WQLevelManager levelManager, ProtoLevel protoLevel) => Note("player-level");

    private static void OnDeed(DeedKind kind, int amount, long which)
    {
        if (kind == DeedKind.MarketUpgraded)
            Note("player-market");
    }

    private static void Hear(ulong to, ChatMsg heard)
    {
        if (Valley.Find(to) is { } neighbour)
            Later(chat => chat.Answer(neighbour, heard));
    }

    private void Soon(double seconds, Action act) => Tween.Pause((float)seconds, this).InRealTime().Then(act);

    private static void Write(DataStream part, ushort type, params ReadOnlySpan<string> texts)
    {
        part.WriteUInt16(type);
        foreach (var text in texts)
            part.WriteString16(text);
    }

    /// <summary>Tells whether somebody is at home, and under which number to reach them: their own.</summary>
    private static void DescribeState(DataStream part, ulong who)
    {
        var isHome = who == Valley.Mara.Id || Valley.Find(who) is { IsHome: true };
        part.WriteUInt16(NetProtocols.UI_TYPE_USERINFO);
        part.WriteByte(isHome ? (byte)1 : (byte)0);
        part.WriteUInt64(who);
        part.WriteInt64((long)who);
        part.WriteInt64((long)who);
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

    /// <summary>Lets a friend write to the player now and then, unless the last message of that friend is still unread.</summary>
    private void WriteFirst()
    {
        if (WQLevelManager.CurLevel < SocialFeature.LevelOfSquare
            || !SocketManager.IsOnline() || WQGameManager.VisitMode || !WQEntityChunkManager.AllEntitiesLoaded)
            return;
        var today = Clock.Today;
        if (today != greetedDay)
            (greetedDay, greeted) = (today, 0);
        if (greeted >= Valley.Rules.PrivateChat.FirstWordADay)
            return;
        var friends = Valley.Friends.Where(static one => !ChatManager.IsMuted(one.Id) && Voices.Value.ContainsKey($"{one.Id}")
            && ChatManager.Instance.ChatMsgDatas.GetValueOrDefault(one.Id) is not { unreadNum: > 0 }).ToArray();
        if (friends.Length == 0)
            return;
        greeted++;
        var writer = Rng.Shared.GetItems(friends, 1)[0];
        if (Valley.Luck(0, today, Draw.Packet) < 1f / PacketOneDayIn)
            GivePacket(writer);
        // Prefers lines that weren't said lately.
        var said = ChatManager.Instance.ChatMsgDatas.GetValueOrDefault(writer.Id)?.msgs ?? [];
        var lines = Voices.Value[$"{writer.Id}"]
            .Where(static line => line.When == "talk")
            .OrderBy(line => said.FindLastIndex(one => one.content == line.Said))
            .ToArray();
        SayToPlayer(writer, Rng.Shared.GetItems(lines[..((lines.Length + 1) / 2)], 1)[0].Said);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>The player comes to the square, where some lines have been said before.</summary>
    private void Enter()
    {
        isPlayerThere = true;
        if (!isKnown)
        {
            isKnown = true;
            news = Valley.Age < DaysNew ? ["newcomer"] : news;
            WQGameManager.RequestSaveUserBlob();
        }
        nextLine = Clock.RealTime + SmallTalk.AnswerPause;
        for (var i = ChatManager.Instance.WorldMsgDatas.Count; i < FirstLines; i++)
            SaySomething([.. Valley.People]);
    }

    /// <summary>The neighbours who are at home. Late at night that may be nobody; then the night owls are up.</summary>
    private static Neighbour[] WhoIsUp()
    {
        var home = Valley.People.Where(static one => one.IsHome).ToArray();
        return home.Length > 0 ? home : [.. Valley.People.Where(static one => one.Id % NightOwlOneIn == 0)];
    }

    private void SaySomething(Neighbour[] there)
    {
        foreach (var about in news)
            if (talk.Next(there, about) is { Count: > 0 } lines)
            {
                news.Remove(about);
                WQGameManager.RequestSaveUserBlob();
                Say(lines);
                return;
            }
        if (there.Length > 0 && Rng.Shared.Next(NewsOneLineIn) == 0)
        {
            TellNews(Rng.Shared.GetItems(there, 1)[0]);
            return;
        }
        Say(talk.Next(there));
    }

    private void Say(List<(Neighbour Speaker, string Words, double Wait)> lines)
    {
        foreach (var (speaker, words, wait) in lines)
            if (wait == 0.0)
                SayToAll(speaker, words);
            else
                Soon(wait, () => SayToAll(speaker, words));
    }

    private void AnswerAll(string words)
    {
        var answer = ValleyTalk.Answer(words, out var mustBeSaid);
        var there = mustBeSaid ? [.. Valley.People] : WhoIsUp();
        if (answer is null || there.Length == 0)
            return;
        var speaker = Rng.Shared.GetItems(there, 1)[0];
        Soon(SmallTalk.AnswerPause, () => SayToAll(speaker, speaker.Say(answer)));
    }

    /// <summary>Answers the player. Serious words get the same answer from everybody, all others one of the neighbour's own lines, if there are any.</summary>
    private void Answer(Neighbour who, ChatMsg heard)
    {
        if (heard.type == ChatManager.CHAT_TYPE_RED_PACKET)
        {
            Soon(SmallTalk.AnswerPause, () => SayToPlayer(who, VLoc.T("Dialogs", "Chat_PacketThanks") ?? ""));
            return;
        }
        var answer = ValleyTalk.Answer(heard.msg, out var mustBeSaid, out var about);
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
            answer = Rng.Shared.GetItems(own, 1)[0].Said;
        if (answer is not null)
            Soon(SmallTalk.Between(Valley.Rules.PrivateChat.AnswerAfterSeconds), () => SayToPlayer(who, who.Say(answer)));
    }

    /// <summary>Lets a neighbour make an entrance or show a small animal.</summary>
    private static void TellNews(Neighbour who)
    {
        if (Rng.Shared.Next(2) == 0 || !BuiltInFarm.Exists($"{who.Id}"))
            ComeIn(who);
        else
            ShowAnimal(who);
    }

    private static void SayToAll(Neighbour who, string text) => SayToAll(MessageFrom(who, text));

    private static void SayToAll(ChatMsg said) => Push(part =>
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_CHAT);
        said.Write(part);
    });

    private static void SayToPlayer(Neighbour who, string text, int type = ChatManager.CHAT_TYPE_NORMAL)
    {
        var said = MessageFrom(who, text);
        (said.type, said.dstUserId) = (type, SocialNet.UserID);
        LocalGameLogic.Tell(who.Id, FmMessage.MSG_TYPE_CHAT, $"{said}");
    }

    private static void Push(Action<DataStream> part) => StandIns.Game.Server.Push(LocalGameLogic.Lite(0, part));

    private sealed record Spoken(string When, string Text, string TextZh)
    {
        public string Said => Valley.InPlayersLanguage(Text, TextZh);
    }
}
