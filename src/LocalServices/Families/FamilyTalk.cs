using QXFamily;
using QXGame;
using QXNet;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>The family's chat while the player is there, and the red packets that are handed out in it.</summary>
public sealed class FamilyTalk
{
    private const int FirstLines = 3;
    private const float SecondsBetweenPackets = 5f;

    /// <summary>In place of one line in this many, a member makes an entrance.</summary>
    private const int EntranceOneLineIn = 4;

    /// <summary>How many of the packets that come by themselves are Mara's.</summary>
    private const float FromMara = 0.3f;

    /// <summary>Saves the day on which the player took a share. Until then, the day's packet comes back after a restart.</summary>
    private const string TakenOn = "FamilyPacketOn";

    /// <summary>Saves how many of the player's own packets still wait for the player to take a share.</summary>
    private const string OwnPackets = "FamilyOwnPackets";

    private readonly LocalGameLogic logic;
    private readonly SmallTalk talk = new();
    private readonly List<RedPacketInfo> shares = [];
    private bool isPlayerThere;
    private double nextLine;
    private RedPacketInfo? giver;
    private int gems;

    public FamilyTalk(LocalGameLogic logic)
    {
        this.logic = logic;
        Add(NetProtocols.C_UI_ALLY_CHAT_OPEN, static _ => 0, _ => Enter());
        Add(NetProtocols.C_UI_ALLY_CHAT_CLOSE, static _ => 0, _ =>
        {
            isPlayerThere = false;
            return null;
        });
        Add(NetProtocols.C_UI_ALLY_CHAT, static request => ChatMsg.Parse(request.ReadString16())?.msg, Answer);
        Add(NetProtocols.C_UI_ALLY_RED_VIEW, static _ => 0, _ => [Packet]);
        Add(NetProtocols.C_UI_ALLY_RED_DRAW, static _ => 0, _ => DrawShares());
        Add(NetProtocols.C_UI_ALLY_BOX_CONTRI, static _ => 0, static _ =>
        {
            FamilyBook.Instance!.Thank(Valley.Rules.Packets.OwnBringsShare);
            return LocalFamilies.ShareOfPlayer;
        });
        Add(NetProtocols.C_UI_ALLY_SEND_PACKET, static _ => 0, _ =>
        {
            HandOutOwn();
            ThankForPacket();
            return LocalFamilies.ShareOfPlayer;
        });
    }

    private static Neighbour[] Members => [.. (FamilyBook.Instance!.Own?.Members ?? []).Select(Valley.Find).OfType<Neighbour>()];

    private static Neighbour[] AtHome => [.. Members.Where(static one => one.IsHome)];

    private int Kind => giver is null || shares.Exists(static share => share.uid == (long)SocialNet.UserID) ? FamilyRedPack.None
        : giver.uid == (long)Valley.Mara.Id ? FamilyRedPack.OfMara : FamilyRedPack.OfMember;

    /// <summary>Hands out a packet from Mara, or from the most generous member.</summary>
    public void HandOutPacket(bool isMaras = false)
    {
        if ((isMaras ? Valley.Mara : Members.MaxBy(static one => one.Gives)) is { } generous)
            HandOut(LocalRedPackets.Describe(generous), Valley.Rules.Packets.Gems);
    }

    /// <summary>Removes the packet when the player leaves the family. If it is the player's own and unopened, it comes back in the next family.</summary>
    public void PutPacketAway()
    {
        giver = null;
        shares.Clear();
    }

    /// <summary>Called when the player pays for a packet. If the game ends before it is handed out, it comes when the player next enters the chat.</summary>
    public static void NotePacket()
    {
        if (FamilyBook.Instance is not { Own: not null } book)
            return;
        book.ThankForPacket();
        Prefs.SetInt(OwnPackets, Prefs.GetInt(OwnPackets) + 1);
    }

    /// <summary>Called when the player's share is in the purse. Until then the packet counts as unopened.</summary>
    public void NoteShare()
    {
        if (giver?.uid == (long)SocialNet.UserID)
            Prefs.SetInt(OwnPackets, Prefs.GetInt(OwnPackets) - 1);
        else
            OnceADay.Take(TakenOn);
    }

    public void Update()
    {
        if (!isPlayerThere || Clock.RealTime < nextLine)
            return;
        nextLine = Clock.RealTime + SmallTalk.Pause;
        if (Rng.Shared.Next(EntranceOneLineIn) == 0 && AtHome is { Length: > 0 } there)
            ComeIn(Rng.Shared.GetItems(there, 1)[0]);
        else
            foreach (var (speaker, words, wait) in talk.Next(AtHome))
                SayLater(speaker, words, wait);
    }

    /// <summary>Lets a member make an entrance, which the others in the hall see.</summary>
    public void ComeIn(Neighbour who) => logic.Server.Push(LocalGameLogic.Lite(0, part =>
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_EMOJI_CHAT);
        part.WriteString8(who.Name);
        part.WriteByte((byte)ValleyChat.DrawEntrance());
    }));

    private void HandOutOwn()
    {
        if (Kind == FamilyRedPack.None && Prefs.GetInt(OwnPackets) > 0)
            HandOut(LocalRedPackets.Player, FamilyRedPack.Price);
    }

    private void HandOut(RedPacketInfo from, int amount)
    {
        (giver, gems) = (from, amount);
        shares.Clear();
        logic.Server.Push(LocalGameLogic.Lite(0, Line(null, "")));
    }

    private void Add<T>(uint operation, Func<DataStream, T> read, Func<T, Action<DataStream>[]?> answer) =>
        logic.AddBetweenFrames(operation, read, values => FamilyBook.Instance?.Own is null ? null : answer(values));

    private Action<DataStream>[] Enter()
    {
        isPlayerThere = true;
        var luck = Valley.Luck(0, Clock.Today, Draw.FamilyPacket) * Valley.Rules.Packets.MemberOneDayIn;
        if (luck < 1f && Kind == FamilyRedPack.None && !OnceADay.IsTaken(TakenOn))
            HandOutPacket(luck < FromMara);
        HandOutOwn();
        for (var i = ChatManager.Instance.FamilyMsgDatas.Count; i < FirstLines; i++)
            foreach (var (speaker, words, _) in talk.Next(AtHome).Take(1))
                Say(speaker, words);
        return [Line(null, "")];
    }

    private Action<DataStream>[]? Answer(string? words)
    {
        if (words is null || ValleyTalk.Answer(words, out var mustBeSaid) is not { } answer)
            return null;
        var there = mustBeSaid ? Members : AtHome;
        if (there.Length > 0)
        {
            var speaker = Rng.Shared.GetItems(there, 1)[0];
            SayLater(speaker, speaker.Say(answer), SmallTalk.AnswerPause);
        }
        return null;
    }

    /// <summary>Lets members thank the player for a packet, those at home if there are any.</summary>
    private void ThankForPacket()
    {
        var lines = talk.Next(AtHome, SmallTalk.PlayersPacket);
        foreach (var (speaker, words, _) in lines.Count > 0 ? lines : talk.Next(Members, SmallTalk.PlayersPacket))
            SayLater(speaker, words, SmallTalk.AnswerPause);
    }

    private void SayLater(Neighbour speaker, string words, double wait) => FamilyBackgroundMgr.WaitTime((float)wait, () => Say(speaker, words));

    private void Say(Neighbour speaker, string words) => logic.Server.Push(LocalGameLogic.Lite(0, Line(speaker, words)));

    /// <param name="speaker">Null only tells the game of the red packet.</param>
    private Action<DataStream> Line(Neighbour? speaker, string words) => part =>
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_VIEW_ALLY_CHAT);
        part.WriteByte((byte)Kind);
        part.WriteByte(speaker is null ? (byte)0 : (byte)1);
        if (speaker is null)
            return;
        part.WriteUInt64(speaker.Id);
        part.WriteString8(speaker.Name);
        part.WriteInt16((short)speaker.Level);
        part.WriteInt32(speaker.Face);
        part.WriteString16($"{ValleyChat.MessageFrom(speaker, words)}");
    };

    private Action<DataStream>[] DrawShares()
    {
        if (Kind == FamilyRedPack.None)
            return [];
        shares.Add(LocalRedPackets.Player);
        shares.AddRange(Members.Select(LocalRedPackets.Describe).Where(one => one.uid != giver!.uid));
        foreach (var (share, size) in shares.Zip(LocalRedPackets.Cut(gems)))
            share.diamond = size;
        shares.RemoveAll(static late => late.diamond == 0);
        FamilyBackgroundMgr.WaitTime(SecondsBetweenPackets, HandOutOwn);
        return [Line(null, "")];
    }

    private void Packet(DataStream part)
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_VIEW_RED_ROLES);
        part.WriteByte(2);
        part.WriteUInt64((ulong)(giver?.uid ?? 0));
        part.WriteString8(giver?.name ?? "");
        part.WriteInt32(giver?.face ?? 1);
        part.WriteByte((byte)(giver is null ? 0 : Valley.Rules.Packets.Shares));
        part.WriteInt32(gems);
        part.WriteByte((byte)shares.Count);
        foreach (var share in shares)
        {
            part.WriteUInt64((ulong)share.uid);
            part.WriteString8(share.name);
            part.WriteInt32(share.face);
            part.WriteByte((byte)share.diamond);
        }
    }
}
