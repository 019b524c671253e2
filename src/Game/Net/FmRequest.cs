using System.Globalization;
using QXNet;

namespace QXGame;

/// <summary>
/// A request of a feature: the number of the operation, then values written by the letters of a format. The answer comes later as
/// a <see cref="LiteResponse"/> with the same number.
/// </summary>
public sealed partial class FmRequest(uint msgID, string format = "", params object?[] values) : IRequest
{
    /// <summary>Sends a request at once. Without a connection it is dropped.</summary>
    public static void Send(uint msgID, string format = "", params object?[] values) =>
        NetworkManager.Connector.Alive()?.Send(new FmRequest(msgID, format, values));

    /// <summary>Adds a value after all others.</summary>
    public void Append(char type, object? value) => (format, values) = (format + type, [.. values, value]);

    public void Serialize(DataStream writer)
    {
        writer.WriteHeader(ServerManager.ModuleId, NetProtocols.GAME_NETLOGIC_REQ);
        WriteBody(writer);
    }

    internal void WriteBody(DataStream writer)
    {
        writer.WriteUInt32(msgID);
        // If the number of letters and values differs, no value is sent.
        if (format.Length != values.Length)
            return;
        for (var i = 0; i < values.Length; i++)
            Write(writer, format[i], values[i]);
    }

    private static void Write(DataStream writer, char letter, object? value)
    {
        switch (letter)
        {
            case 'a':
                var bytes = (byte[]?)value ?? [];
                writer.WriteInt32(bytes.Length);
                writer.WriteRaw(bytes);
                break;
            case 'b':
                var small = Convert.ToInt32(value, CultureInfo.InvariantCulture);
                writer.WriteByte(small < 1 ? (byte)checked((sbyte)small) : checked((byte)small));
                break;
            case 'f':
                writer.WriteFloat(Convert.ToSingle(value, CultureInfo.InvariantCulture));
                break;
            case 'h':
                writer.WriteInt16(Convert.ToInt16(value, CultureInfo.InvariantCulture));
                break;
            case 'i':
                writer.WriteInt32(Convert.ToInt32(value, CultureInfo.InvariantCulture));
                break;
            case 'l':
                writer.WriteInt64(Convert.ToInt64(value, CultureInfo.InvariantCulture));
                break;
            case 's':
                writer.WriteString8((string)value!);
                break;
            case 'u':
                writer.WriteUInt64(Convert.ToUInt64(value, CultureInfo.InvariantCulture));
                break;
            case 'w':
                writer.WriteString16((string)value!);
                break;
        }
    }
}
