using QXNet;

namespace QXGame;

/// <summary>Sends a chat message to everybody in a group.</summary>
public sealed class ChatBroardcastRequest(string groupId, ChatMsg content) : IRequest
{
    public void Serialize(DataStream writer)
    {
        writer.WriteHeader(ChatRequest.Module, NetProtocols.CHAT_BROARDCAST_REQUEST);
        writer.WriteString16(groupId);
        content.Write(writer);
    }
}
