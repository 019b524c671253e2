namespace QXNet;

/// <summary>A whole message of the game server's protocol.</summary>
public interface IMessageData : IData
{
    byte Protocol { get; }
}
