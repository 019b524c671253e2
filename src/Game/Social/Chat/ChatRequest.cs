using QXNet;

namespace QXGame;

/// <summary>A message for somebody who is playing: the server passes it on at once.</summary>
/// <param name="cid">With <paramref name="eid"/>, where the server reaches the other player.</param>
public sealed class ChatRequest(ChatMsg content, uint cid, uint eid) : IRequest
{
    /// <summary>The part of the server that passes on messages.</summary>
    internal const uint Module = 256;

    public void Serialize(DataStream writer)
    {
        writer.WriteHeader(Module, NetProtocols.CHAT_REQUEST);
        writer.WriteUInt64(content.dstUserId);
        writer.WriteUInt32(cid);
        writer.WriteUInt32(eid);
        content.Write(writer);
    }
}
