using QXNet;

namespace QXGame;

public sealed class LoginRequest(ulong id, string token) : Request
{
    protected override uint DestServerInstance => 0xFFFF;

    protected override uint MessageId => NetProtocols.LOGIN_GAME_REQ;

    public override void Serialize(DataStream writer)
    {
        base.Serialize(writer);
        writer.WriteUInt64(id);
        writer.WriteString16(token);
    }
}
