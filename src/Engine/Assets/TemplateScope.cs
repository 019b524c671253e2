using System.Globalization;
using System.Text;
using System.Xml.Linq;

namespace Shopvane.Engine;

/// <summary>
/// One template file while it is read: where its "#" references begin and what its parameters hold.
/// A parameter keeps the scope it was written in, so that a reference passed to a shared part points into the caller's tree.
/// </summary>
internal sealed class TemplateScope(string file, SceneObject root)
{
    private readonly Dictionary<string, (string? Text, TemplateScope Scope)> parameters = [];

    public string File => file;

    public SceneObject Root => root;

    /// <summary>For a shared part: the element that uses it, and the scope around that element.</summary>
    public (XElement Use, TemplateScope Scope)? Given { get; init; }

    public void Set(string name, string? text, TemplateScope scope) => parameters[name] = (text, scope);

    public bool Has(string name) => parameters.ContainsKey(name);

    /// <summary>
    /// Replaces what stands between braces by the value of that parameter or formula. False when it can't be worked
    /// out. A text that needs a parameter without a value becomes null and counts as not written.
    /// </summary>
    public bool TryExpand(string raw, out string? text, out TemplateScope scope)
    {
        text = raw;
        scope = this;
        if (parameters.Count == 0 || !raw.Contains('{'))
            return true;
        if (raw[0] == '{' && raw[^1] == '}' && parameters.TryGetValue(raw[1..^1], out var whole))
        {
            (text, scope) = whole;
            return true;
        }
        var result = new StringBuilder();
        for (var i = 0; i < raw.Length; i++)
        {
            if (raw[i] != '{')
            {
                result.Append(raw[i]);
                continue;
            }
            var end = raw.IndexOf('}', i);
            if (end < 0)
                return false;
            var inner = raw[(i + 1)..end];
            if (parameters.TryGetValue(inner, out var known))
            {
                if (known.Text is null)
                {
                    text = null;
                    return true;
                }
                result.Append(known.Text);
            }
            else if (Formula.TryEvaluate(inner, name => parameters.GetValueOrDefault(name).Text, out var value))
            {
                result.Append(Math.Round(value, 4).ToString(CultureInfo.InvariantCulture));
            }
            else
            {
                return false;
            }
            i = end;
        }
        text = result.ToString();
        return true;
    }
}
