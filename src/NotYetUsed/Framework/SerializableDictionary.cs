/*
 * Lets XmlSerializer store a dictionary by writing and reading its entries by hand. WriteXml and
 * ReadXml mirror each other through the helpers Write and Read, so element names and their order
 * must change in both. Keys and values each go through a serializer of their own, nested within
 * the "key" or "value" element.
 */
using System.Xml;
using System.Xml.Schema;
using System.Xml.Serialization;

namespace Shopvane;

/// <summary>A dictionary that can be written to XML: an "item" with a "key" and a "value" for each entry.</summary>
public class SerializableDictionary<TKey, TValue> : Dictionary<TKey, TValue>, IXmlSerializable where TKey : notnull
{
    private static readonly XmlSerializer keys = new(typeof(TKey)), values = new(typeof(TValue));

    public SerializableDictionary() { }

    public SerializableDictionary(IDictionary<TKey, TValue> dictionary) : base(dictionary) { }

    public SerializableDictionary(IEqualityComparer<TKey> comparer) : base(comparer) { }

    public SerializableDictionary(int capacity, IEqualityComparer<TKey>? comparer = null) : base(capacity, comparer) { }

    public XmlSchema? GetSchema() => null;

    public void ReadXml(XmlReader reader)
    {
        // Must be asked before Read moves past the opening tag, as an element like <a/> has no
        // closing tag to consume.
        var isEmpty = reader.IsEmptyElement;
        reader.Read();
        while (!isEmpty && reader.MoveToContent() != XmlNodeType.EndElement)
        {
            reader.ReadStartElement("item");
            // The key is read first, as arguments are evaluated from left to right. A key that is
            // already present makes Add throw.
            Add((TKey)Read(reader, "key", keys)!, (TValue)Read(reader, "value", values)!);
            reader.ReadEndElement();
        }
        if (!isEmpty)
            reader.ReadEndElement();
    }

    public void WriteXml(XmlWriter writer)
    {
        foreach (var (key, value) in this)
        {
            writer.WriteStartElement("item");
            Write(writer, "key", keys, key);
            Write(writer, "value", values, value);
            writer.WriteEndElement();
        }
    }

    private static object? Read(XmlReader reader, string name, XmlSerializer form)
    {
        reader.ReadStartElement(name);
        var value = form.Deserialize(reader);
        reader.ReadEndElement();
        return value;
    }

    private static void Write(XmlWriter writer, string name, XmlSerializer form, object? value)
    {
        writer.WriteStartElement(name);
        form.Serialize(writer, value);
        writer.WriteEndElement();
    }
}
