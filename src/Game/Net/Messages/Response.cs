namespace QXNet;

/// <summary>A message from the server, after its header.</summary>
public abstract class Response : IMessageData
{
    /// <summary>The protocol byte alone is the whole header of a redirect.</summary>
    public const byte Redirect = 255;

    public byte Protocol { get; private set; }

    public uint MessageId { get; private set; }

    /// <summary>0 is success.</summary>
    public byte mResult { get; private set; }

    public void Serialize(DataStream writer) { }

    public virtual void Deserialize(DataStream reader)
    {
        Protocol = reader.ReadByte();
        if (Protocol == Redirect)
            return;
        reader.Position += 20;
        MessageId = reader.ReadUInt32();
        reader.ReadUInt64();
        SocialNet.cid = reader.ReadUInt32();
        SocialNet.eid = reader.ReadUInt32();
        mResult = reader.ReadByte();
    }
}
