namespace QXNet;

/// <summary>Writes how messages to the game server begin.</summary>
public static class RequestHeader
{
    private const int Reserved = 16;

    /// <summary>Begins a message for any server that is free.</summary>
    /// <param name="module">The module of the server that the message is for.</param>
    public static void WriteHeader(this DataStream writer, uint module, uint request)
    {
        writer.WriteByte(NetProtocols.STATELESS_MESSAGE_PROTOCOL);
        writer.WriteUInt32(module);
        writer.WriteRequest(request);
    }

    /// <summary>Begins a message for one particular server.</summary>
    public static void WriteHeaderFor(this DataStream writer, uint server, uint request)
    {
        writer.WriteByte(NetProtocols.MESSAGE_PROTOCOL);
        writer.WriteUInt32(server);
        writer.WriteRaw(new byte[Reserved]);
        writer.WriteRequest(request);
    }

    private static void WriteRequest(this DataStream writer, uint request)
    {
        writer.WriteUInt32(request);
        writer.WriteRaw(new byte[Reserved]);
    }
}
