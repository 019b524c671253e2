using QXNet;

namespace QXGame;

/// <summary>The gate's answer, which names a server that has room.</summary>
public sealed class ServerRedirResponse : Response
{
    public string mRedirHost { get; private set; } = "";

    public int mRedirPort { get; private set; }

    public override void Deserialize(DataStream reader)
    {
        base.Deserialize(reader);
        mRedirPort = reader.ReadInt32();
        mRedirHost = reader.ReadString8();
    }
}
