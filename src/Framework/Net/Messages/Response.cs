namespace QXNet;

/// <summary>A message from the server.</summary>
public abstract class Response
{
    /// <summary>The first byte of a redirect, which has no other header.</summary>
    public const byte Redirect = 255;

    private const int HeaderBytes = 41;

    /// <summary>0 is success.</summary>
    public byte mResult { get; private set; }

    /// <summary>Reads the header, and in each class what follows it.</summary>
    public virtual void Deserialize(DataStream reader)
    {
        if (reader.ReadByte() == Redirect)
            return;
        reader.Position = HeaderBytes;
        mResult = reader.ReadByte();
    }
}
