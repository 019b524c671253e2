/*
 * Turns the bytes of a data file into records by id. Deserialize walks the top level, ReadEntry
 * takes the id and record of one entry, ReadProtoData picks the class by its tag, and ReadRecord
 * fills the members that RecordClass lists, calling itself through ReadValue for records inside
 * records. The methods share one reader, passed by reference, so each goes on where the last one
 * stopped. Elements of a list or map arrive as separate fields; they are collected in a run and
 * turned into an array or dictionary by Gather.
 */
using System.Runtime.CompilerServices;

namespace Shopvane;

/// <summary>
/// Reads a game data file. A field that occurs again replaces its earlier value, and a list that occurs again replaces the whole earlier list.
/// </summary>
public static class WQProtoSerializer2
{
    /// <exception cref="InvalidDataException">The data is damaged, and none of it can be used.</exception>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static ProtoDatabase Deserialize(ReadOnlySpan<byte> data)
    {
        var reader = new WireReader(data);
        var database = new ProtoDatabase();
        var inRun = false;
        while (reader.Next())
        {
            // Another field ends the run of entries. If entries follow later, they start a new
            // list and the earlier ones are cleared: A, B, another field, then C leaves just C.
            if (reader.Number != 1)
            {
                inRun = false;
                reader.Skip();
                continue;
            }
            if (!inRun)
                database.datas.Clear();
            inRun = true;
            ReadEntry(ref reader, database.datas);
        }
        return database;
    }

    /// <summary>
    /// The id and the record may come in either order, so the entry is stored after its group has
    /// been read to the end.
    /// </summary>
    private static void ReadEntry(ref WireReader reader, OrderedDictionary<string, ProtoData> datas)
    {
        string? id = null;
        ProtoData? record = null;
        var outer = reader.Enter();
        while (reader.Next())
        {
            if (reader.Number == 1)
                id = reader.ReadText();
            else if (reader.Number == 2)
                record = ReadProtoData(ref reader);
            else
                reader.Skip();
        }
        // What Enter returned goes back to Leave, so that the caller's loop continues behind this
        // group.
        reader.Leave(outer);
        if (id == null)
            throw new InvalidDataException("A record has no id");
        if (!datas.TryAdd(id, record!))
            throw new InvalidDataException($"There are two records '{id}'");
    }

    private static ProtoData ReadProtoData(ref WireReader reader)
    {
        // If no class with the tag is known, this plain record stays, and the id is still present
        // in the database.
        var record = new ProtoData();
        var outer = reader.Enter();
        while (reader.Next())
        {
            if (RecordClass.OfTag(reader.Number) is { } type)
                record = (ProtoData)ReadRecord(ref reader, type);
            else
                reader.Skip();
        }
        reader.Leave(outer);
        return record;
    }

    /// <summary>
    /// Fields with the same number in a row form one run of a list. The numbers 5, 5, 7, 5 set
    /// member 5 twice, and the second list, with one element, remains.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static object ReadRecord(ref WireReader reader, RecordClass type)
    {
        var record = type.Create();
        RecordMember? runMember = null;
        List<object?>? run = null;
        var outer = reader.Enter();
        while (reader.Next())
        {
            var member = type.Find(reader.Number);
            // An unknown field ends the run too. This must come before the replacement below, or
            // the list collected for the old record would be set on the new one.
            if (runMember != null && runMember != member)
            {
                runMember.Set(record, Gather(runMember, run!));
                runMember = null;
            }
            // The inner record takes over: what was read into the outer one is dropped, and later
            // fields are looked up in the class of the inner one and set on it.
            if (type.Replacement(reader.Number) is { } replacement)
            {
                record = ReadRecord(ref reader, replacement);
                type = replacement;
                continue;
            }
            if (member == null)
            {
                reader.Skip();
                continue;
            }
            // Keeps the position before the value, for the case that reading it fails.
            var atValue = reader;
            try
            {
                var value = ReadValue(ref reader, member);
                if (!member.IsRepeated)
                {
                    member.Set(record, value);
                    continue;
                }
                // The run starts after its first value was read, so an invalid value neither
                // starts a run nor adds to one.
                if (runMember == null)
                    (runMember, run) = (member, []);
                run!.Add(value);
            }
            catch (InvalidDataException e) when (record is ProtoMill)
            {
                // Some mills were written with invalid values; the rest of such a record is still good.
                Log.Error("Read mill error: " + e.Message);
                // Reading may have stopped in the middle of the value, so it goes back and skips
                // the field as a whole.
                reader = atValue;
                reader.Skip();
            }
        }
        reader.Leave(outer);
        // A list at the end of the record has no later field that would close its run.
        runMember?.Set(record, Gather(runMember, run!));
        return record;
    }

    private static object? ReadValue(ref WireReader reader, RecordMember member)
    {
        switch (member.Kind)
        {
            case MemberKind.Text or MemberKind.Texts:
                return reader.ReadText();
            case MemberKind.Int or MemberKind.Ints:
                return reader.ReadInt();
            case MemberKind.Enum:
                // Enum.ToObject also accepts numbers that the enum has no name for.
                return Enum.ToObject(member.Type, reader.ReadInt());
            case MemberKind.Long:
                return reader.ReadLong();
            case MemberKind.Bool:
                return reader.ReadBool();
            case MemberKind.Float:
                return reader.ReadFloat();
            case MemberKind.Bytes:
                return reader.ReadBytes();
            case MemberKind.Record or MemberKind.Records:
                return ReadRecord(ref reader, member.Nested!);
            default:
                return ReadPair(ref reader, member.Kind);
        }
    }

    private static KeyValuePair<string?, object?> ReadPair(ref WireReader reader, MemberKind kind)
    {
        string? key = null;
        // A pair of text and int without field 2 counts as 0; null would fail when Gather unboxes
        // it.
        object? value = kind is MemberKind.Pairs or MemberKind.IntMap ? 0 : null;
        var outer = reader.Enter();
        while (reader.Next())
        {
            if (reader.Number == 1)
                key = reader.ReadText();
            else if (reader.Number == 2)
                value = kind switch
                {
                    MemberKind.TextMap => reader.ReadText(),
                    MemberKind.BytesMap => reader.ReadBytes(),
                    _ => reader.ReadInt(),
                };
            else
                reader.Skip();
        }
        reader.Leave(outer);
        return new(key, value);
    }

    /// <summary>
    /// The default case covers Texts, Ints and Records, whose arrays are made from the element type
    /// of the member.
    /// </summary>
    private static object Gather(RecordMember member, List<object?> run)
    {
        switch (member.Kind)
        {
            case MemberKind.Pairs:
                return ToPairs(run);
            case MemberKind.IntMap:
                return ToMap<int>(run);
            case MemberKind.TextMap:
                return ToMap<string>(run);
            case MemberKind.BytesMap:
                return ToMap<byte[]>(run);
            default:
                var array = Array.CreateInstance(member.Type.GetElementType()!, run.Count);
                for (var i = 0; i < run.Count; i++)
                    array.SetValue(run[i], i);
                return array;
        }
    }

    /// <summary>
    /// Unlike a map, pairs keep their order and may repeat a key.
    /// </summary>
    private static KeyValuePair<string, int>[] ToPairs(List<object?> run)
    {
        var pairs = new KeyValuePair<string, int>[run.Count];
        for (var i = 0; i < pairs.Length; i++)
        {
            var (key, value) = (KeyValuePair<string?, object?>)run[i]!;
            pairs[i] = new(key!, (int)value!);
        }
        return pairs;
    }

    /// <summary>
    /// T must be the type that ReadPair boxed for this kind. A missing or repeated key counts as
    /// damaged data.
    /// </summary>
    private static Dictionary<string, T> ToMap<T>(List<object?> run)
    {
        var map = new Dictionary<string, T>(run.Count);
        foreach (var entry in run)
        {
            var (key, value) = (KeyValuePair<string?, object?>)entry!;
            if (key == null || !map.TryAdd(key, (T)value!))
                throw new InvalidDataException($"A map has the key '{key}' twice or not at all");
        }
        return map;
    }
}
