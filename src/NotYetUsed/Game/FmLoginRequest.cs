using QXNet;

namespace QXGame;

/// <summary>A <see cref="LoginRequest"/> for whichever server has time.</summary>
public sealed class FmLoginRequest(ulong id, string token) : IRequest
{
    public void Serialize(DataStream writer)
    {
        writer.WriteHeader(ServerManager.ModuleId, NetProtocols.LOGIN_GAME_REQ);
        writer.WriteUInt64(id);
        writer.WriteString16(token);
    }
}
