using QXGame;
using QXNet;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Neighbours on the town square, who talk while the player is there, and in letters to the player alone. Whoever has a voice in
/// "config/valley/private-chat.json" speaks with it.
/// </summary>
public sealed class ValleyChat : Component
{
    private const int Night = 22, Dawn = 5, FirstLines = 3;

    private static readonly string[] Hours = ["dawn", "dawn", "morning", "morning", "morning", "morning", "noon", "noon", "noon", "afternoon", "afternoon", "afternoon", "afternoon", "evening", "evening", "evening", "evening"];

    private static readonly PerRun<Square> Lines = new(static () => Valley.Read<Square>("valley/world-chat.json"));
    private static readonly PerRun<Dictionary<string, Spoken[]>> Voices = new(static () => Valley.Read<Dictionary<string, Spoken[]>>("valley/private-chat.json"));

    private readonly List<(double Due, Action Do)> soon = [];

    /// <summary>Said lately; nobody repeats it before all else is said.</summary>
    private readonly HashSet<Line> said = [];

    private bool isPlayerThere;
    private double nextLine;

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
        if (!isPlayerThere || Clock.RealTime < nextLine)
            return;
        nextLine = Clock.RealTime + Between(Clock.LocalNow.Hour is >= Night or < Dawn ? Valley.Rules.Chat.AtNightSeconds : Valley.Rules.Chat.LineEverySeconds);
        SaySomething();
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

    /// <summary>Somebody has been talking before.</summary>
    private void Enter()
    {
        isPlayerThere = true;
        nextLine = Clock.RealTime + Between(Valley.Rules.Chat.AnswerAfterSeconds);
        for (var i = ChatManager.Instance.WorldMsgDatas.Count; i < FirstLines; i++)
            SaySomething();
    }

    private void SaySomething()
    {
        var home = Valley.People.Where(static one => one.IsHome).ToArray();
        var fitting = Lines.Value.Lines.Where(line => Fits(line.When, Clock.LocalNow) && home.Any(one => one.Talk == line.Talk)).ToArray();
        if (fitting.Length == 0)
            return;
        if (fitting.All(said.Contains))
            said.ExceptWith(fitting);
        var line = Random.Shared.GetItems(fitting.Where(line => !said.Contains(line)).ToArray(), 1)[0];
        said.Add(line);
        var speaker = Choose(home, line.Talk)!;
        SayToAll(speaker, line.Said);
        var wait = 0.0;
        foreach (var answer in line.Answers ?? [])
            if (Choose([.. home.Where(one => one != speaker)], answer.Talk) is { } other)
                soon.Add((Clock.RealTime + (wait += Between(Valley.Rules.Chat.AnswerAfterSeconds)), () => SayToAll(other, answer.Said)));
    }

    private void AnswerAll(string words)
    {
        var answer = ValleyTalk.Answer(words, out var mustBeSaid);
        var there = Valley.People.Where(one => mustBeSaid || one.IsHome).ToArray();
        if (answer is null || there.Length == 0)
            return;
        var speaker = Random.Shared.GetItems(there, 1)[0];
        soon.Add((Clock.RealTime + Between(Valley.Rules.Chat.AnswerAfterSeconds), () => SayToAll(speaker, answer)));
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
            soon.Add((Clock.RealTime + Between(Valley.Rules.PrivateChat.AnswerAfterSeconds), () => SayToPlayer(who, answer)));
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

    private static Neighbour? Choose(Neighbour[] there, string talk) => there.Where(one => one.Talk == talk).ToArray() is { Length: > 0 } alike ? Random.Shared.GetItems(alike, 1)[0] : null;

    private static bool Fits(string when, DateTime now) => when switch
    {
        "any" => true,
        "spring" => now.Month is >= 3 and <= 5,
        "summer" => now.Month is >= 6 and <= 8,
        "autumn" => now.Month is >= 9 and <= 11,
        "winter" => now.Month is 12 or <= 2,
        "monday" => now.DayOfWeek == DayOfWeek.Monday,
        "friday" => now.DayOfWeek == DayOfWeek.Friday,
        "weekend" => now.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday,
        "midwinter" => now is { Month: 12, Day: >= 21 and <= 26 },
        "valentine" => now is { Month: 2, Day: 14 },
        "halloween" => now is { Month: 10, Day: 31 },
        _ => when == (now.Hour is >= Night or < Dawn ? "night" : Hours[now.Hour - Dawn]),
    };

    private static double Between(int[] seconds) => double.Lerp(seconds[0], seconds[1], Random.Shared.NextDouble());

    private sealed record Square(Line[] Lines);

    private sealed record Line(string When, string Talk, string Text, string TextZh, Reply[]? Answers = null)
    {
        public string Said => Valley.InPlayersLanguage(Text, TextZh);
    }

    private sealed record Reply(string Talk, string Text, string TextZh)
    {
        public string Said => Valley.InPlayersLanguage(Text, TextZh);
    }

    private sealed record Spoken(string When, string Text, string TextZh)
    {
        public string Said => Valley.InPlayersLanguage(Text, TextZh);
    }
}
