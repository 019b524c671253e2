using QXNet;

namespace QXGame;

/// <summary>Words for everybody in a group.</summary>
public sealed class ChatBroardcastRequest(string groupId, ChatMsg content) : IRequest
{
    public void Serialize(DataStream writer)
    {
        writer.WriteByte(NetProtocols.STATELESS_MESSAGE_PROTOCOL);
        writer.WriteUInt32(ChatRequest.Module);
        writer.WriteUInt32(NetProtocols.CHAT_BROARDCAST_REQUEST);
        writer.WriteRaw(new byte[16]);
        writer.WriteString16(groupId);
        content.Write(writer);
    }
}
