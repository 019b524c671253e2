/*
 * Gives a dictionary an XML form by taking over the writing and reading of its entries. WriteXml
 * and ReadXml mirror each other: both handle the key before the value and share two static
 * serialisers, so a change to element names or order in one must be made in the other. The
 * comparer is not written; a dictionary read back uses the one it was constructed with.
 */
using System.Xml;
using System.Xml.Schema;
using System.Xml.Serialization;

namespace Shopvane;

/// <summary>A dictionary that XML serialisers can write and read: an "item" with a "key" and a "value" for each entry.</summary>
public class SerializableDictionary<TKey, TValue> : Dictionary<TKey, TValue>, IXmlSerializable where TKey : notnull
{
    private static readonly XmlSerializer KeySerializer = new(typeof(TKey));
    private static readonly XmlSerializer ValueSerializer = new(typeof(TValue));

    public SerializableDictionary()
    {
    }

    public SerializableDictionary(IDictionary<TKey, TValue> dictionary, IEqualityComparer<TKey>? comparer = null)
        : base(dictionary, comparer)
    {
    }

    public SerializableDictionary(IEqualityComparer<TKey> comparer)
        : base(comparer)
    {
    }

    public SerializableDictionary(int capacity, IEqualityComparer<TKey>? comparer = null)
        : base(capacity, comparer)
    {
    }

    public XmlSchema? GetSchema() => null;

    public void WriteXml(XmlWriter writer)
    {
        foreach (var (key, value) in this)
        {
            writer.WriteStartElement("item");
            Write("key", KeySerializer, key);
            Write("value", ValueSerializer, value);
            writer.WriteEndElement();
        }

        void Write(string name, XmlSerializer serializer, object? content)
        {
            writer.WriteStartElement(name);
            serializer.Serialize(writer, content);
            writer.WriteEndElement();
        }
    }

    /// <summary>
    /// Adds to the entries already held, and a key that is already present makes Add throw.
    /// </summary>
    public void ReadXml(XmlReader reader)
    {
        // Asked before Read moves past the start tag. An empty element has no end tag of its own,
        // so the loop must not run for it.
        var isEmpty = reader.IsEmptyElement;
        reader.Read();
        if (isEmpty)
            return;
        while (reader.MoveToContent() != XmlNodeType.EndElement)
        {
            reader.ReadStartElement("item");
            // Arguments are evaluated from left to right, which reads the key first, as WriteXml
            // wrote it.
            Add((TKey)Read("key", KeySerializer)!, (TValue)Read("value", ValueSerializer)!);
            reader.ReadEndElement();
        }
        // Passes the end tag of the outer element, which a caller of ReadXml expects to be
        // consumed.
        reader.ReadEndElement();

        object? Read(string name, XmlSerializer serializer)
        {
            reader.ReadStartElement(name);
            var content = serializer.Deserialize(reader);
            reader.ReadEndElement();
            return content;
        }
    }
}
