using QXNet;

namespace QXGame;

/// <summary>
/// What the server answers to a <see cref="FmRequest"/> or tells of its own accord: parts with data, each for one feature, then
/// the number of the operation. Reading it does the work; features say here what they read.
/// </summary>
public sealed class LiteResponse : Response
{
    /// <summary>Requests and answers differ in this nibble.</summary>
    private const uint Direction = 0x0F000000;

    private static readonly PerRun<Dictionary<ushort, Action<DataStream>>> Parts = new(LiteParts.Make);
    private static readonly PerRun<Dictionary<uint, Action<byte>>> Codes = new(static () => []);

    /// <summary>Says who reads the parts of a type. The reader takes exactly what belongs to the part.</summary>
    public static void OnPart(ushort type, Action<DataStream> read) => Parts.Value[type] = read;

    /// <summary>Says who hears that an operation was answered, with the server's result.</summary>
    public static void OnCode(uint code, Action<byte> answered) => Codes.Value[ConvertMsgCode(code)] = answered;

    public static uint ConvertMsgCode(uint code) => code & ~Direction;

    public override void Deserialize(DataStream reader)
    {
        base.Deserialize(reader);
        var code = ConvertMsgCode(reader.ReadUInt32());
        int count = reader.ReadByte();
        while (count-- > 0 && ReadPart(reader)) { }
        if (Codes.Value.TryGetValue(code, out var answered))
            answered(mResult);
    }

    /// <summary>False for a part that nobody reads: where the next one begins is then unknown.</summary>
    private static bool ReadPart(DataStream reader)
    {
        if (reader.ReadInt16() != NetProtocols.DMC_UI)
            return false;
        var type = reader.ReadUInt16();
        if (!Parts.Value.TryGetValue(type, out var read))
        {
            QxLog.Info("net", $"Nobody reads parts of type {type}");
            return false;
        }
        read(reader);
        return true;
    }
}
