namespace QXNet;

/// <summary>A message from the server.</summary>
public abstract class Response
{
    /// <summary>The first byte of a redirect, which has no other header.</summary>
    public const byte Redirect = 255;

    private const int PlayersPlace = 33;

    /// <summary>0 means success.</summary>
    public byte mResult { get; private set; }

    /// <summary>Together with <see cref="eid"/>, tells where the server reaches this player.</summary>
    public uint cid { get; private set; }

    public uint eid { get; private set; }

    /// <summary>Reads the header. Derived classes also read what follows it.</summary>
    public virtual void Deserialize(DataStream reader)
    {
        if (reader.ReadByte() == Redirect)
            return;
        reader.Position = PlayersPlace;
        (cid, eid) = (reader.ReadUInt32(), reader.ReadUInt32());
        mResult = reader.ReadByte();
    }
}
