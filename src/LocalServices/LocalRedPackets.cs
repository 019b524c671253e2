using QXGame;
using QXNet;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>On some evenings a neighbour hands out a red packet. Others take their shares before the player comes.</summary>
public sealed class LocalRedPackets
{
    private const string GivenOn = "MarasRedPacketOn";
    private const int LeastOthers = 4;

    private readonly LocalGameLogic logic;
    private readonly Lock gate = new();
    private int packets;
    private int gems;
    private RedPacketInfo? giver;

    /// <summary>The shares that are taken, the player's first.</summary>
    private List<RedPacketInfo> taken = [];

    public LocalRedPackets(LocalGameLogic logic)
    {
        this.logic = logic;
        logic.Add(NetProtocols.C_HEART_BEAT, _ =>
        {
            App.Post(HandOutInTheEvening);
            return [];
        });
        logic.Add(NetProtocols.C_UI_PACK_CLICK, request => Locked(() => [Result(IsOpen(request.ReadString16()))]));
        logic.Add(NetProtocols.C_UI_PACK_OPEN, request => Locked(() => Open(request)));
        logic.Add(NetProtocols.C_UI_PACK_SEND, request =>
        {
            var own = ReadPlayer(request);
            request.Skip("bi");
            var amount = request.ReadInt32();
            App.Post(() => HandOutOwn(own, amount));
            return [];
        });
    }

    /// <summary>A neighbour is generous, and everybody hears of it.</summary>
    /// <param name="neighbour">Null for Mara.</param>
    public void HandOut(Neighbour? neighbour = null) => HandOut(Describe(neighbour ?? Valley.Mara), Valley.Rules.Packets.Gems);

    /// <summary>Who hands it out is known from the login, and there are only three kinds.</summary>
    private void HandOutOwn(RedPacketInfo own, int amount)
    {
        own.uid = (long)SocialNet.UserID;
        if (RedPacketPost.Kinds.Any(kind => kind.Gems == amount))
            HandOut(own, amount);
    }

    private void HandOut(RedPacketInfo from, int amount)
    {
        lock (gate)
        {
            packets++;
            (giver, gems) = (from, amount);
            taken = [];
            logic.Server.Push(LocalGameLogic.Lite(0, Notice(Id, giver)));
        }
    }

    private string Id => $"neighbour-{packets}";

    private Action<DataStream>[] Locked(Func<Action<DataStream>[]> answer)
    {
        lock (gate)
            return answer();
    }

    private void HandOutInTheEvening()
    {
        var (rule, now) = (Valley.Rules.Packets, Clock.LocalNow);
        if ((int)now.DayOfWeek == rule.MaraOnWeekday && now.Hour >= rule.FromHour && OnceADay.Take(GivenOn))
            HandOut();
    }

    private bool IsOpen(string id) => giver is not null && id == Id && taken.Count == 0;

    private Action<DataStream>[] Open(DataStream request)
    {
        var player = ReadPlayer(request);
        if (!IsOpen(request.ReadString16()))
            return [Result(false)];
        var others = Valley.People.Where(one => (long)one.Id != giver!.uid).ToArray();
        Rng.Shared.Shuffle(others);
        taken = [player, .. others.Take(Rng.Shared.Next(LeastOthers, RedPacketInfo.RP_PLAYER_NUM)).Select(Describe)];
        var sizes = Cut();
        for (var i = 0; i < taken.Count; i++)
            taken[i].diamond = sizes[i];
        return [List(taken), Over(Id)];
    }

    private static RedPacketInfo Describe(Neighbour one) =>
        new() { uid = (long)one.Id, level = MarketConfManager.instance!.GetPriseLevel(one.Praise), face = one.Face, name = one.Name };

    private static RedPacketInfo ReadPlayer(DataStream request)
    {
        var player = new RedPacketInfo { uid = request.ReadInt64(), level = request.ReadInt32(), face = request.ReadInt32(), name = request.ReadString16() };
        request.ReadString16();
        return player;
    }

    /// <summary>Everybody gets something.</summary>
    private int[] Cut()
    {
        var sizes = new int[RedPacketInfo.RP_PLAYER_NUM];
        Array.Fill(sizes, 1);
        for (var left = gems - sizes.Length; left > 0; left--)
            sizes[Rng.Shared.Next(sizes.Length)]++;
        return sizes;
    }

    private static Action<DataStream> Notice(string id, RedPacketInfo giver) => part =>
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_REDPACK);
        part.WriteString16(id);
        part.WriteByte(0);
        Write(part, giver);
    };

    private static Action<DataStream> Result(bool mayOpen) => part =>
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_RESULT);
        part.WriteByte(mayOpen ? (byte)1 : (byte)0);
    };

    private Action<DataStream> List(List<RedPacketInfo> shares) => part =>
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_LIST);
        part.WriteInt32(gems);
        part.WriteInt32(RedPacketInfo.RP_PLAYER_NUM);
        part.WriteInt32(shares[0].diamond);
        part.WriteInt32(shares.Count);
        foreach (var share in shares)
        {
            Write(part, share);
            part.WriteInt32(share.diamond);
        }
    };

    private static Action<DataStream> Over(string id) => part =>
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_RP_OVER);
        part.WriteString16(id);
    };

    private static void Write(DataStream part, RedPacketInfo player)
    {
        part.WriteInt64(player.uid);
        part.WriteInt32(player.level);
        part.WriteInt32(player.face);
        part.WriteString16(player.icon);
        part.WriteString16(player.name);
    }
}
