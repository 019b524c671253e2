namespace QXNet;

/// <summary>A request with the full header.</summary>
public abstract class Request : IMessageData
{
    public byte Protocol => QXGame.NetProtocols.MESSAGE_PROTOCOL;

    protected abstract uint DestServerInstance { get; }

    protected abstract uint MessageId { get; }

    public virtual void Serialize(DataStream writer)
    {
        writer.WriteByte(Protocol);
        writer.WriteUInt32(DestServerInstance);
        writer.WriteUInt32(0);
        writer.WriteUInt64(0);
        writer.WriteUInt32(0);
        writer.WriteUInt32(MessageId);
        writer.WriteUInt64(0);
        writer.WriteUInt32(0);
        writer.WriteUInt32(0);
    }

    public void Deserialize(DataStream reader) { }
}
