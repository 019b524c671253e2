using System.Xml;
using System.Xml.Linq;

namespace Shopvane.Engine;

/// <summary>A template, scene or clip file, parsed. Errors are reported under its name.</summary>
internal sealed record TemplateFile(string Name, XElement Root)
{
    public static TemplateFile? Parse(string name, Stream stream, List<ContentError> errors)
    {
        try
        {
            var settings = new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, IgnoreComments = true };
            using var reader = XmlReader.Create(stream, settings);
            return new TemplateFile(name, XDocument.Load(reader, LoadOptions.SetLineInfo).Root!);
        }
        catch (XmlException e)
        {
            errors.Add(new ContentError(name, e.LineNumber, "CB006", e.Message));
            return null;
        }
    }
}
