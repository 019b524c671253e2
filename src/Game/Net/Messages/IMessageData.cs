namespace QXNet;

/// <summary>One message of the game server's protocol.</summary>
public interface IMessageData
{
    byte Protocol { get; }

    void Serialize(DataStream writer);

    void Deserialize(DataStream reader);
}
