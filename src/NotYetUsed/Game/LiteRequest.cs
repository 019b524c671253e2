/*
 * Wraps an FmRequest, which holds the values and writes the body, and puts a header for one fixed
 * server instance before it. The static Send does nothing if there is no connector.
 */
using QXNet;

namespace QXGame;

/// <summary>An <see cref="FmRequest"/> for the one server that has the player's account.</summary>
public sealed class LiteRequest(uint msgID, string format = "", params object?[] values) : IRequest
{
    private const uint ServerInstanceId = 12307;

    private readonly FmRequest request = new(msgID, format, values);

    public static void Send(uint msgID, string format = "", params object?[] values) =>
        NetworkManager.Connector.Alive()?.Send(new LiteRequest(msgID, format, values));

    /// <inheritdoc cref="FmRequest.Append"/>
    public void Append(char type, object? value) => request.Append(type, value);

    public void Serialize(DataStream writer)
    {
        // The header has to come first, since both go into the same stream.
        writer.WriteHeaderFor(ServerInstanceId, NetProtocols.GAME_NETLOGIC_REQ);
        request.WriteBody(writer);
    }
}
