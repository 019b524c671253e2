using QXGame;
using QXNet;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Hands out red packets: a neighbour's on some evenings, and those that the player has paid for.</summary>
public sealed class LocalRedPackets
{
    private const string GivenOn = "MarasRedPacketOn";

    /// <summary>Saves whether a neighbour's packet waits for the player to take a share. If the game ends before that, the packet comes back.</summary>
    private const string Waits = "MarasRedPacketWaits";

    private const int LeastOthers = 4;
    private const float SecondsBetweenOwn = 5f;

    private readonly LocalGameLogic logic;
    private readonly Lock gate = new();
    private int packets;
    private int gems;
    private RedPacketInfo? giver;

    /// <summary>Whether the player's share of the last packet is still on its way.</summary>
    private bool isShareComing;

    /// <summary>The shares of the packet that was opened, the player's first.</summary>
    private List<RedPacketInfo> taken = [];

    public LocalRedPackets(LocalGameLogic logic)
    {
        this.logic = logic;
        logic.Add(NetProtocols.C_HEART_BEAT, _ =>
        {
            App.Post(() =>
            {
                if (!HandOutMaras())
                    HandOutOwn();
            });
            return [];
        });
        logic.Add(NetProtocols.C_UI_PACK_CLICK, request => Locked(() => [Result(IsOpen(request.ReadString16()))]));
        logic.Add(NetProtocols.C_UI_PACK_OPEN, request => Locked(() => Open(request)));
        logic.Add(NetProtocols.C_UI_PACK_SEND, _ =>
        {
            App.Post(() =>
            {
                if (IsOneThere)
                    logic.Server.Push(LocalGameLogic.Lite(0, WaitsForItsTurn));
                else
                    HandOutOwn();
            });
            return [];
        });
    }

    internal static RedPacketInfo Player =>
        new() { uid = (long)SocialNet.UserID, level = WQLevelManager.CurLevel, face = IconManager.OwnHeadId, name = GameRegister.getPlayerName() };

    /// <summary>Whether a packet that the player knows of waits to be opened. Another one would replace it.</summary>
    private bool IsOneThere => taken.Count == 0 && giver is not null && RedPacketNews.Current is not null;

    private string Id => $"neighbour-{packets}";

    /// <summary>Hands out Mara's red packet and tells the player about it.</summary>
    public void HandOut()
    {
        Prefs.SetInt(Waits, 1);
        HandOut(Describe(Valley.Mara), Valley.Rules.Packets.Gems);
    }

    /// <summary>Called after a Saturday, the day on which Mara hands out her packet. A player who wasn't there gets it now.</summary>
    internal static void KeepMissed(int today)
    {
        if (today - Prefs.GetInt(GivenOn) > 7)
            Prefs.SetInt(Waits, 1);
    }

    /// <summary>Called when the player's share of a packet is in the purse.</summary>
    internal static void NoteShare(RedPacketInfo packet)
    {
        if (packet.uid == (long)Valley.Mara.Id)
            Prefs.DeleteKey(Waits);
    }

    internal static RedPacketInfo Describe(Neighbour one) =>
        new() { uid = (long)one.Id, level = MarketConfManager.instance!.GetPriseLevel(one.Praise), face = one.Face, name = one.Name };

    /// <summary>Splits the gems at random, with at least one for everybody.</summary>
    internal static int[] Cut(int gems)
    {
        var sizes = new int[RedPacketInfo.RP_PLAYER_NUM];
        Array.Fill(sizes, 1);
        for (var left = gems - sizes.Length; left > 0; left--)
            sizes[Rng.Shared.Next(sizes.Length)]++;
        return sizes;
    }

    /// <summary>
    /// Hands out the player's next packet, unless another one still waits. Whether it was paid for is read from the saved game, whatever a request says.
    /// </summary>
    private void HandOutOwn()
    {
        if (isShareComing)
            isShareComing = false;
        else if (!IsOneThere && RedPacketPost.NextGems is { } amount)
        {
            HandOut(Player, amount);
            ValleyChat.ThankForPacket();
        }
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

    private Action<DataStream>[] Locked(Func<Action<DataStream>[]> answer)
    {
        lock (gate)
            return answer();
    }

    /// <summary>Hands out Mara's packet in the evening, or again if the player hasn't had a share of it.</summary>
    private bool HandOutMaras()
    {
        if (RedPacketNews.Current is not null)
            return false;
        var (rule, now) = (Valley.Rules.Packets, Clock.LocalNow);
        // On her evening, one that still waits takes the place of the new one.
        var isNew = (int)now.DayOfWeek == rule.MaraOnWeekday && now.Hour >= rule.FromHour && OnceADay.Take(GivenOn);
        if (!isNew && Prefs.GetInt(Waits) == 0)
            return false;
        HandOut();
        return true;
    }

    /// <summary>Whether this is the latest packet. It can be opened again after the player has had a share, as that answer may have been lost.</summary>
    private bool IsOpen(string id) => giver is not null && id == Id;

    private Action<DataStream>[] Open(DataStream request)
    {
        var player = ReadPlayer(request);
        if (!IsOpen(request.ReadString16()))
            return [Result(mayOpen: false)];
        if (taken.Count > 0)
            return [List(taken), Over(Id)];
        isShareComing = IsOneThere;
        if (isShareComing)
            App.Post(() => CoroutineHelper.StartYieldWaitSecondsCallback(SecondsBetweenOwn, () =>
            {
                isShareComing = false;
                HandOutOwn();
            }));
        var others = Valley.People.Where(one => (long)one.Id != giver!.uid).ToArray();
        Rng.Shared.Shuffle(others);
        taken = [player, .. others.Take(Rng.Shared.Next(LeastOthers, RedPacketInfo.RP_PLAYER_NUM)).Select(Describe)];
        var sizes = Cut(gems);
        for (var i = 0; i < taken.Count; i++)
            taken[i].diamond = sizes[i];
        return [List(taken), Over(Id)];
    }

    private static RedPacketInfo ReadPlayer(DataStream request)
    {
        var player = new RedPacketInfo { uid = request.ReadInt64(), level = request.ReadInt32(), face = request.ReadInt32(), name = request.ReadString16() };
        request.ReadString16();
        return player;
    }

    private static Action<DataStream> Notice(string id, RedPacketInfo giver) => part =>
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_REDPACK);
        part.WriteString16(id);
        part.WriteByte(0);
        Write(part, giver);
    };

    private static void WaitsForItsTurn(DataStream part)
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_REDPACKSIZE);
        part.WriteInt32(2);
    }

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
