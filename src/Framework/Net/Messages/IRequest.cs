namespace QXNet;

/// <summary>A message to the game server.</summary>
public interface IRequest
{
    /// <summary>Writes the whole payload, with its header.</summary>
    void Serialize(DataStream writer);
}
