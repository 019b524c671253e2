using QXNet;

namespace QXGame;

/// <summary>Words for somebody who plays just now: the server hands them on at once.</summary>
/// <param name="cid">With <paramref name="eid"/>, where the other one is reached.</param>
public sealed class ChatRequest(ChatMsg content, uint cid, uint eid) : IRequest
{
    /// <summary>The part of the server that talks go through.</summary>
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
