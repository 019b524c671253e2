using QXNet;

namespace QXGame;

public sealed class LoginRequest(ulong id, string token) : IRequest
{
    private const uint AnyServer = 0xFFFF;

    public void Serialize(DataStream writer)
    {
        writer.WriteByte(NetProtocols.MESSAGE_PROTOCOL);
        writer.WriteUInt32(AnyServer);
        writer.WriteRaw(new byte[16]);
        writer.WriteUInt32(NetProtocols.LOGIN_GAME_REQ);
        writer.WriteRaw(new byte[16]);
        writer.WriteUInt64(id);
        writer.WriteString16(token);
    }
}
