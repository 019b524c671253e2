using QXNet;

namespace QXGame;

public sealed class LoginRequest(ulong id, string token) : IRequest
{
    private const uint AnyServer = 0xFFFF;

    public void Serialize(DataStream writer)
    {
        writer.WriteHeaderFor(AnyServer, NetProtocols.LOGIN_GAME_REQ);
        writer.WriteUInt64(id);
        writer.WriteString16(token);
    }
}
