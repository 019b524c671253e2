namespace QXNet;

/// <summary>What can be written into a message and read from one.</summary>
public interface IData
{
    void Serialize(DataStream writer);

    void Deserialize(DataStream reader);
}
