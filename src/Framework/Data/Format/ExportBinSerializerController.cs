/*
 * Writes each record as a group 1 that holds its id as text 1 and a group 2, in which a group
 * numbered by the class tag holds the members. RecordClass supplies the members with their numbers
 * and order, and the kind of a member decides how WriteMember stores it. Records inside records
 * come back to WriteMembers through WriteNested. The numbers used here must match those that
 * WQProtoSerializer2 reads.
 */
namespace Shopvane;

/// <summary>Writes records as a game data file, which <see cref="WQProtoSerializer2"/> reads back.</summary>
public static class ExportBinSerializerController
{
    public static void WriterProtoDatabase(IEnumerable<KeyValuePair<string, ProtoData>> datas, Stream stream)
    {
        var writer = new WireWriter(stream);
        foreach (var (id, record) in datas)
        {
            var type = RecordClass.Of(record.GetType());
            if (type.Tag == 0)
            {
                // The record comes from a newer data file, and its class isn't known here.
                LogUtil.log("Unsupported class: {0}", type.Type.Name);
                // The record is left out of the file, and the others are still written.
                continue;
            }
            writer.Group(1, () =>
            {
                writer.Text(1, id);
                writer.Group(2, () => writer.Group(type.Tag, () => WriteMembers(writer, type, record)));
            });
        }
    }

    /// <summary>
    /// A member that is null is left out, so on reading it keeps what a newly created record has.
    /// </summary>
    private static void WriteMembers(WireWriter writer, RecordClass type, object record)
    {
        foreach (var member in type.Members)
            if (member.Get(record) is { } value)
                WriteMember(writer, member, value);
    }

    private static void WriteMember(WireWriter writer, RecordMember member, object value)
    {
        var number = member.Number;
        switch (member.Kind)
        {
            case MemberKind.Text:
                writer.Text(number, (string)value);
                break;
            // A boxed enum can be unboxed straight to int only if int is its underlying type.
            case MemberKind.Int or MemberKind.Enum:
                writer.Int(number, (int)value);
                break;
            case MemberKind.Bool:
                writer.Int(number, (bool)value ? 1 : 0);
                break;
            case MemberKind.Long:
                writer.Long(number, (long)value);
                break;
            case MemberKind.Float:
                writer.Float(number, (float)value);
                break;
            case MemberKind.Bytes:
                writer.Bytes(number, (byte[])value);
                break;
            // One field is written for each element. An empty list therefore leaves no trace, and
            // the reader doesn't set the member.
            case MemberKind.Texts:
                foreach (var text in (string[])value)
                    writer.Text(number, text);
                break;
            case MemberKind.Ints:
                foreach (var element in (int[])value)
                    writer.Int(number, element);
                break;
            // An array of pairs and a dictionary both enumerate as pairs of text and int, so one
            // cast serves both.
            case MemberKind.Pairs or MemberKind.IntMap:
                foreach (var (key, amount) in (IEnumerable<KeyValuePair<string, int>>)value)
                    WritePair(writer, number, key, () => writer.Int(2, amount));
                break;
            case MemberKind.TextMap:
                foreach (var (key, text) in (Dictionary<string, string>)value)
                    WritePair(writer, number, key, () => writer.Text(2, text));
                break;
            case MemberKind.BytesMap:
                foreach (var (key, bytes) in (Dictionary<string, byte[]>)value)
                    WritePair(writer, number, key, () => writer.Bytes(2, bytes));
                break;
            case MemberKind.Record:
                WriteNested(writer, member, value);
                break;
            // The cast relies on array covariance, so the elements must be of a reference type.
            // They must not be null either, as WriteNested asks each for its type.
            case MemberKind.Records:
                foreach (var element in (object[])value)
                    WriteNested(writer, member, element);
                break;
        }
    }

    /// <summary>
    /// Key 1 and value 2 are the numbers that ReadPair expects.
    /// </summary>
    private static void WritePair(WireWriter writer, int number, string? key, Action value) => writer.Group(number, () =>
    {
        writer.Text(1, key);
        value();
    });

    /// <summary>An element of a derived class is written inside one of the declared class, so that it is read back as what it is.</summary>
    private static void WriteNested(WireWriter writer, RecordMember member, object value)
    {
        var type = RecordClass.Of(value.GetType());
        writer.Group(member.Number, () =>
        {
            // Comparing references is enough, because RecordClass.Of keeps one table for each
            // type. For a derived class the result is the member's group with a group of the class
            // tag inside; RecordClass.Replacement recognises that number on reading and switches
            // to the derived class.
            if (type == member.Nested)
                WriteMembers(writer, type, value);
            else
                writer.Group(type.Tag, () => WriteMembers(writer, type, value));
        });
    }
}
