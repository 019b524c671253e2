using QXGame;
using QXNet;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Stands in for the gate and the logic server behind it, with sign-in, entering, heartbeat and time. Features add their operations by number.
/// </summary>
public sealed class LocalGameLogic : IDisposable
{
    private const int OperationPlace = 25;

    private readonly Dictionary<uint, Func<DataStream, Action<DataStream>[]?>> operations = [];

    public LocalGameLogic(int gatePort = 0)
    {
        Server = new LocalGameServer();
        Server.Add(NetProtocols.MESSAGE_PROTOCOL, NetProtocols.LOGIN_GAME_REQ, static _ => Header(NetProtocols.LOGIN_GAME_RESP).ToByteArray());
        Server.Add(NetProtocols.STATELESS_MESSAGE_PROTOCOL, NetProtocols.GAME_NETLOGIC_REQ, Operate);
        Gate = new LocalGameServer(gatePort) { Greeting = RedirectTo(Server.Port) };
        Add(NetProtocols.C_UI_ENTER_SERVER, static _ => [Time]);
        Add(NetProtocols.C_UI_SEND_SYS_TIME, static _ => [Time]);
        Add(NetProtocols.C_UI_LOAD_PLAYER_INFORMATION, static _ => []);
        // The game itself keeps which neighbours have asked the player for friendship.
        AddBetweenFrames(NetProtocols.C_UI_FRIEND_INVITE, static _ => 0, static _ =>
        {
            FriendSystemServerManager.Instance?.UpdateInviteFriend();
            return [];
        });
        Add(NetProtocols.C_UI_FRIEND_SEARCH, static request => [Found(request.ReadInt64())]);
        Families = new LocalFamilies(this);
        LocalRanks.Serve(this);
        ValleyChat.Serve(this);
        ValleyInbox.Serve(this);
        RedPackets = new LocalRedPackets(this);
        _ = new LocalRaffle(this);
    }

    public LocalGameServer Gate { get; }

    public LocalGameServer Server { get; }

    public LocalRedPackets RedPackets { get; }

    public LocalFamilies Families { get; }

    /// <param name="operation">The operation's number, as the game sends it.</param>
    /// <param name="answer">Turns the values of the request into the parts of the answer. Null sends no answer.</param>
    public void Add(uint operation, Func<DataStream, Action<DataStream>[]?> answer)
    {
        lock (operations)
            operations[operation] = answer;
    }

    /// <summary>Like <see cref="Add"/>, for answers that need the game's data. Requests come on other threads.</summary>
    /// <param name="operation">The operation's number, as the game sends it.</param>
    /// <param name="read">Reads the values of the request.</param>
    /// <param name="answer">Turns them into the parts of the answer, between two frames. Null sends no answer.</param>
    public void AddBetweenFrames<T>(uint operation, Func<DataStream, T> read, Func<T, Action<DataStream>[]?> answer) => Add(operation, request =>
    {
        var values = read(request);
        App.Post(() =>
        {
            // The game may have been started anew since the request, and not have its data yet.
            if (WQGameManager.Instance is not null && answer(values) is { } parts)
                Server.Push(Lite(operation, parts));
        });
        return null;
    });

    /// <summary>Shows every player a banner.</summary>
    public void Announce(string text, int seconds) => Server.Push(Lite(0, part =>
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_SEND_NOTICE);
        part.WriteInt32(22);
        part.WriteString16(text);
        part.WriteInt32(seconds);
    }));

    /// <summary>
    /// Gives the player a message. It doesn't go over the connection, as it may hold a prize: a computer that has just woken up isn't connected yet.
    /// </summary>
    /// <param name="from">The sender's id; 0 for the game itself.</param>
    /// <param name="type">One of the types in <see cref="FmMessage"/>.</param>
    public static void Tell(ulong from, byte type, string content) => SocketManager.Receive(from, SocialNet.UserID, type, content);

    public void Dispose()
    {
        Gate.Dispose();
        Server.Dispose();
    }

    /// <summary>Builds an answer from its parts. Each part writes its own type first.</summary>
    public static byte[] Lite(uint operation, params Action<DataStream>[] parts)
    {
        var stream = Header(NetProtocols.GAME_NETLOGIC_RESP);
        stream.WriteUInt32(operation);
        stream.WriteByte((byte)parts.Length);
        foreach (var part in parts)
        {
            stream.WriteInt16(NetProtocols.DMC_UI);
            part(stream);
        }
        return stream.ToByteArray();
    }

    private static void Time(DataStream part)
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_SYS_TIME);
        part.WriteInt64(new DateTimeOffset(Clock.UtcNow).ToUnixTimeMilliseconds());
    }

    /// <summary>Finds a neighbour by number. There are no other players to find.</summary>
    private static Action<DataStream> Found(long uid) => part =>
    {
        var found = MarketConfManager.instance!.lstPlayersConf.FindAll(player => player.uid == uid);
        part.WriteUInt16(NetProtocols.UI_TYPE_SEARCH_FRIENDS);
        part.WriteByte((byte)found.Count);
        foreach (var player in found)
        {
            part.WriteUInt64((ulong)player.uid);
            part.WriteByte((byte)player.gender);
            part.WriteString16(player.NameInPlayersLanguage);
            part.WriteInt32(player.headIcon);
            part.WriteInt32(NeighbourMarket.PraiseLevelOf(player));
            part.WriteByte(1);
        }
    };

    private static DataStream Header(uint message)
    {
        var stream = new DataStream();
        stream.WriteByte(NetProtocols.MESSAGE_PROTOCOL);
        stream.WriteRaw(new byte[20]);
        stream.WriteUInt32(message);
        stream.WriteRaw(new byte[17]);
        return stream;
    }

    private static byte[] RedirectTo(int port)
    {
        var stream = new DataStream();
        stream.WriteByte(Response.Redirect);
        stream.WriteInt32(port);
        stream.WriteString8("127.0.0.1");
        return stream.ToByteArray();
    }

    private byte[]? Operate(byte[] payload)
    {
        var request = new DataStream(payload) { Position = OperationPlace };
        var operation = request.ReadUInt32();
        Func<DataStream, Action<DataStream>[]?>? answer;
        lock (operations)
            operations.TryGetValue(operation, out answer);
        return answer?.Invoke(request) is { } parts ? Lite(operation, parts) : null;
    }
}
