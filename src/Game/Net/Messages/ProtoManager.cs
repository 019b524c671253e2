using QXGame;

namespace QXNet;

/// <summary>Which class reads which message of the game server.</summary>
public static class ProtoManager
{
    private const int IdPlace = 21;

    /// <summary>Reads a message, which also does what the message asks for. Null for an unknown one.</summary>
    public static Response? TryDeserialize(byte[] payload)
    {
        var reader = new DataStream(payload);
        var response = payload[0] switch
        {
            Response.Redirect => new ServerRedirResponse(),
            NetProtocols.MESSAGE_PROTOCOL => Make(ReadId(reader)),
            _ => null,
        };
        response?.Deserialize(reader);
        return response;
    }

    private static uint ReadId(DataStream reader)
    {
        reader.Position = IdPlace;
        var id = reader.ReadUInt32();
        reader.Position = 0;
        return id;
    }

    private static Response? Make(uint message) => message switch
    {
        NetProtocols.LOGIN_GAME_RESP => new LoginResponse(),
        NetProtocols.GAME_NETLOGIC_RESP => new LiteResponse(),
        NetProtocols.CHAT_RESPONSE => new ChatResponse(),
        NetProtocols.CHAT_BROARDCAST_RESPONSE => new ChatBroardcastResponse(),
        NetProtocols.C_UI_CREATE_ALLY => new FamilyCreationResponse(),
        _ => null,
    };
}
