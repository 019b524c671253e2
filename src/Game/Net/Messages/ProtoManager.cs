namespace QXNet;

/// <summary>Which class reads which message.</summary>
public sealed class ProtoManager : Singleton<ProtoManager>
{
    private const int IdPlace = 21;

    private readonly Dictionary<(byte Protocol, uint Message), Func<IMessageData>> mProtocolMapping = [];

    /// <summary>A later class for the same message takes the place of an earlier one.</summary>
    public void AddProtocol<T>(byte protocol, uint messageId) where T : IMessageData, new() =>
        mProtocolMapping[(protocol, messageId)] = static () => new T();

    /// <summary>Reads a whole payload with its header; null for what nobody reads.</summary>
    public IMessageData? TryDeserialize(byte[] payload)
    {
        var stream = new DataStream(payload, 0, payload.Length);
        var protocol = payload[0];
        uint message = 0;
        if (protocol == QXGame.NetProtocols.MESSAGE_PROTOCOL)
        {
            stream.Position = IdPlace;
            message = stream.ReadUInt32();
            stream.Position = 0;
        }
        return TryDeserialize(protocol, message, stream);
    }

    /// <summary>Reads a part of a message from where the stream stands.</summary>
    public IMessageData? TryDeserialize(byte protocol, uint messageId, DataStream stream)
    {
        if (!mProtocolMapping.TryGetValue((protocol, messageId), out var make))
            return null;
        var message = make();
        message.Deserialize(stream);
        return message;
    }
}
