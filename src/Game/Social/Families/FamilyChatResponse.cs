using QXFamily;
using QXNet;

namespace QXGame;

/// <summary>What members said, each line with its speaker around the text that holds everything once more.</summary>
public sealed class FamilyChatResponse : Response
{
    public override void Deserialize(DataStream reader)
    {
        var packet = reader.ReadByte();
        var said = new List<ChatMsg>();
        for (int count = reader.ReadByte(); count > 0; count--)
        {
            reader.ReadUInt64();
            reader.ReadString8();
            reader.ReadInt16();
            reader.ReadInt32();
            if (ChatMsg.Parse(reader.ReadString16()) is { } message)
                said.Add(message);
        }
        FamilyChatScript.Hear(packet, said);
    }
}
