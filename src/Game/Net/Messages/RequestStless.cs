namespace QXNet;

/// <summary>A request with the short header: the server finds the session by the connection.</summary>
public abstract class RequestStless : IMessageData
{
    private static readonly PerRun<uint> module = new(() => 0x8000);

    /// <summary>The server module that requests go to; the choice of the server line sets it.</summary>
    public static uint sModId
    {
        get => module.Value;
        set => module.Value = value;
    }

    public byte Protocol => QXGame.NetProtocols.STATELESS_MESSAGE_PROTOCOL;

    protected abstract uint MessageId { get; }

    public virtual void Serialize(DataStream writer)
    {
        writer.WriteByte(Protocol);
        writer.WriteUInt32(sModId);
        writer.WriteUInt32(MessageId);
        writer.WriteUInt64(0);
        writer.WriteUInt32(0);
        writer.WriteUInt32(0);
    }

    public void Deserialize(DataStream reader) { }
}
