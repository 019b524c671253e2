using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Shopvane.Engine;

/// <summary>One record of a design table. Whatever cannot be read is an error that names the file, the line and the attribute.</summary>
public sealed partial class XMLNode
{
    private readonly XElement element;
    private readonly string file;

    internal XMLNode(XElement element, string file)
    {
        this.element = element;
        this.file = file;
    }

    public int Line => ((IXmlLineInfo)element).LineNumber;

    /// <summary>Where the record stands, for messages.</summary>
    public string Place => $"{file}({Line})";

    /// <summary>Null when it is absent.</summary>
    public string? Text(string attribute) => element.Attribute(attribute)?.Value;

    public string Required(string attribute) => Text(attribute) ?? throw Error($"{attribute} is missing");

    /// <summary>0 when it is absent.</summary>
    public int Int(string attribute) => Text(attribute) is null ? 0 : Read(attribute, ToInt);

    /// <summary>0 when it is absent or not a whole number.</summary>
    public int LenientInt(string attribute) =>
        int.TryParse(Text(attribute), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value) ? value : 0;

    public float RequiredFloat(string attribute) => Read(attribute, ToFloat);

    public int[] Ints(string attribute, char separator) => Read(attribute, text => Array.ConvertAll(text.Split(separator), ToInt));

    public string[] Texts(string attribute, char separator) => Required(attribute).Split(separator);

    /// <summary>Parses a required attribute with a function.</summary>
    public T Read<T>(string attribute, Func<string, T> form)
    {
        var text = Required(attribute);
        try
        {
            return form(text);
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException or IndexOutOfRangeException)
        {
            throw Error($"{attribute}=\"{text}\": {e.Message}");
        }
    }

    public static int ToInt(string text) => int.Parse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);

    public static float ToFloat(string text) =>
        float.Parse(
            text,
            NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint | NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite,
            CultureInfo.InvariantCulture);

    public static T ToEnum<T>(string text) where T : struct, Enum =>
        Enum.TryParse<T>(text, out var value) && Enum.IsDefined(value)
            ? value
            : throw new FormatException($"no {typeof(T).Name}");

    private InvalidDataException Error(string text) => new($"{Place}: {text}");
}
