using System.Xml;
using System.Xml.Linq;

namespace Shopvane.ContentBuilder;

/// <summary>Mistakes in the content, written the way compilers do; any of them fails the build.</summary>
internal sealed class Problems
{
    private readonly HashSet<string> lines = [];

    public int Count => lines.Count;

    public void Add(string file, int line, string code, string text) => Add($"{file}({line}): error {code}: {text}");

    public void Add(string file, XObject place, string code, string text) => Add(file, ((IXmlLineInfo)place).LineNumber, code, text);

    public void Add(string text)
    {
        lock (lines)
            if (lines.Add(text))
                Console.WriteLine(text.ReplaceLineEndings(" "));
    }
}
