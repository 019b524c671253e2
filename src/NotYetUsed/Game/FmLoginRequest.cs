using QXNet;

namespace QXGame;

/// <summary>A <see cref="LoginRequest"/> for whichever server has time.</summary>
public sealed class FmLoginRequest(ulong id, string token) : IRequest
{
    public void Serialize(DataStream writer)
    {
        writer.WriteByte(NetProtocols.STATELESS_MESSAGE_PROTOCOL);
        writer.WriteUInt32(ServerManager.ModuleId);
        writer.WriteUInt32(NetProtocols.LOGIN_GAME_REQ);
        writer.WriteRaw(new byte[16]);
        writer.WriteUInt64(id);
        writer.WriteString16(token);
    }
}
