namespace QXNet;

/// <summary>How messages to the game server begin.</summary>
public static class RequestHeader
{
    private const int Reserved = 16;

    /// <summary>For whichever server has time.</summary>
    /// <param name="module">The part of it that is meant.</param>
    public static void WriteHeader(this DataStream writer, uint module, uint request)
    {
        writer.WriteByte(NetProtocols.STATELESS_MESSAGE_PROTOCOL);
        writer.WriteUInt32(module);
        writer.WriteRequest(request);
    }

    /// <summary>For one certain server.</summary>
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
