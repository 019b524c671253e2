using QXNet;

namespace QXGame;

/// <summary>
/// What the server answers to a <see cref="FmRequest"/> or tells of its own accord: modules with data, each for one feature,
/// then the number of the operation. Reading it does the work.
/// </summary>
public sealed partial class LiteResponse : Response
{
    /// <summary>Requests and answers differ in this nibble.</summary>
    private const uint Direction = 0x0F000000;

    public static uint ConvertMsgCode(uint code) => code & ~Direction;

    public override void Deserialize(DataStream reader)
    {
        base.Deserialize(reader);
        var code = reader.ReadUInt32();
        int count = reader.ReadByte();
        while (count-- > 0 && TryHandleModule(reader)) { }
        HandleMsgCode(code);
    }

    /// <summary>Reads a module. When a feature fails at its data, the others must still learn that the operation was answered.</summary>
    private static bool TryHandleModule(DataStream reader)
    {
        try
        {
            return HandlerModule(reader);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"A module before byte {reader.Position} of an answer");
            return false;
        }
    }

    /// <summary>Reads a module. False when nothing reads its type: where the next module begins is then unknown.</summary>
    private static bool HandlerModule(DataStream reader)
    {
        if (reader.ReadInt16() != NetProtocols.DMC_UI)
            return false;
        var type = reader.ReadUInt16();
        if (Feature.All.Any(feature => feature.Read(type, reader)) || HandlerUIModule(type, reader))
            return true;
        QxLog.Info("net", $"Nobody reads modules of type {type}");
        return false;
    }
}
