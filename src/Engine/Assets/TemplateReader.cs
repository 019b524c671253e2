using System.Numerics;
using System.Xml;
using System.Xml.Linq;

namespace Shopvane.Engine;

/// <summary>
/// Builds detached object trees from template and scene files. First everything is made, then the fields are filled,
/// so that a reference may point to what stands further down.
/// </summary>
internal sealed partial class TemplateReader
{
    private const int DeepestPart = 16;

    private readonly Queue<Action> filling = [];
    private readonly List<(Component Made, string File, XObject Where)> checks = [];
    private int depth;
    private bool isPart;

    // Where the outermost shared part is used: a mistake inside it mostly comes from the values given there.
    private (string File, XElement Use)? user;

    public List<ContentError> Errors { get; } = [];

    /// <summary>Makes the objects of a template. Call <see cref="Fill"/> afterwards: it may load templates that refer back to this one.</summary>
    public SceneObject? Build(TemplateFile file)
    {
        if (file.Root.Name != "Object")
        {
            Report(file.Name, file.Root, "CB006", $"a template begins with <Object>, not <{file.Root.Name}>");
            return null;
        }
        isPart = file.Root.Element("Param") != null;
        return BuildObject(file.Root, null, null, file.Name);
    }

    /// <summary>Makes the root objects of a scene and fills them, in steps that each yield the share done.</summary>
    public IEnumerable<float> BuildScene(TemplateFile file, List<SceneObject> roots)
    {
        if (file.Root.Name != "Scene")
            Report(file.Name, file.Root, "CB006", $"a scene begins with <Scene>, not <{file.Root.Name}>");
        var elements = file.Root.Elements().ToList();
        foreach (var element in elements)
        {
            if (element.Name != "Object")
                Report(file.Name, element, "CB006", $"a scene holds only <Object>, not <{element.Name}>");
            else if (BuildObject(element, null, null, file.Name) is { } root)
                roots.Add(root);
            yield return 0.5f * roots.Count / elements.Count;
        }
        for (var all = filling.Count; filling.TryDequeue(out var fill);)
        {
            fill();
            yield return 1f - 0.5f * filling.Count / all;
        }
    }

    public void Fill()
    {
        while (filling.TryDequeue(out var fill))
            fill();
    }

    /// <summary>Reports components that miss a required field or find a mistake in themselves.</summary>
    public void Check()
    {
        foreach (var (made, file, where) in checks)
        {
            if ((made as IContentCheck)?.FindMistake() is { } mistake)
                Report(file, where, "CB013", mistake);
            // A shared part needn't be complete: whoever uses it fills in the rest.
            if (!isPart)
                foreach (var member in AuthoredMember.Of(made.GetType()))
                    if (member.IsRequired && member.Get(made) is null)
                        Report(file, where, "CB015", $"{made.GetType().Name} needs {member.Name}");
        }
    }

    private SceneObject? BuildObject(XElement element, SceneObject? parent, TemplateScope? scope, string file)
    {
        if (scope != null && !IsWanted(element, scope))
            return null;
        var made = SceneObject.CreateDetached("", parent);
        if (scope == null)
        {
            scope = new TemplateScope(file, made);
            // The content check also reads shared parts on their own; parameters then have their default values.
            foreach (var param in element.Elements("Param"))
                scope.Set((string?)param.Attribute("name") ?? "", (string?)param.Attribute("value"), scope);
        }
        foreach (var attribute in element.Attributes())
            if (attribute.Name != "when" && Expand(attribute, scope, out _) is { } text && !SetOnObject(made, attribute.Name.LocalName, text))
                Report(scope.File, attribute, "CB002", $"an object has no {attribute.Name}=\"{text}\"");
        if (made.Name.Length == 0)
            made.Name = Path.GetFileNameWithoutExtension(file);
        BuildContent(element, made, scope, changing: false);
        return made;
    }

    private void BuildContent(XElement element, SceneObject holder, TemplateScope scope, bool changing)
    {
        foreach (var child in element.Elements())
        {
            if (!IsWanted(child, scope))
                continue;
            switch (child.Name.LocalName)
            {
                case "Object":
                    BuildObject(child, holder, scope, scope.File);
                    break;
                case "Use":
                    BuildPart(child, holder, scope);
                    break;
                case "All":
                    foreach (var one in Assets.ParseAll((string?)child.Attribute("folder") ?? ""))
                        BuildObject(one.Root, holder, null, one.Name);
                    break;
                case "Set":
                    BuildChange(child, holder, scope);
                    break;
                case "Slot":
                    BuildGiven(holder, scope);
                    break;
                case "Param":
                    break;
                default:
                    BuildComponent(child, holder, scope, changing);
                    break;
            }
        }
    }

    private void BuildComponent(XElement element, SceneObject holder, TemplateScope scope, bool changing)
    {
        if (TypeRegistry.Component(element.Name.LocalName) is not { } type)
        {
            Report(scope.File, element, "CB001", $"there is no component {element.Name}");
            return;
        }
        var component = (changing ? holder.Get(type) : null) ?? holder.Add(type);
        filling.Enqueue(() => FillMembers(component, type, element, scope, holder));
        checks.Add((component, user?.File ?? scope.File, user?.Use ?? element));
    }

    /// <summary>Adds the components and children of a shared part to the object that uses it.</summary>
    private void BuildPart(XElement use, SceneObject holder, TemplateScope caller)
    {
        var path = use.Attribute("template") is { } attribute ? Expand(attribute, caller, out _) : null;
        if (path is null || Assets.Parse("templates", path) is not { } part)
        {
            Report(caller.File, use, "CB005", $"there is no template '{path}'");
            return;
        }
        if (depth == DeepestPart)
        {
            Report(caller.File, use, "CB005", $"'{path}' uses itself");
            return;
        }
        var inner = new TemplateScope(part.Name, holder) { Given = (use, caller) };
        var setters = new List<(XAttribute Sets, string Text, TemplateScope Scope)>();
        foreach (var param in part.Root.Elements("Param"))
            ReadParam(param, use, caller, inner, setters);
        foreach (var given in use.Attributes())
            if (given.Name != "template" && given.Name != "when" && !inner.Has(given.Name.LocalName))
                Report(caller.File, given, "CB007", $"'{path}' has no parameter {given.Name}");
        if ((string?)part.Root.Attribute("tag") is { } tag)
            holder.Tag = tag;
        if (depth++ == 0)
            user = (caller.File, use);
        BuildContent(part.Root, holder, inner, changing: false);
        if (--depth == 0)
            user = null;
        filling.Enqueue(() =>
        {
            foreach (var (sets, text, scope) in setters)
                foreach (var address in sets.Value.Split('|'))
                    SetAt(address, text, scope, inner, sets);
        });
        foreach (var change in use.Elements())
            if (change.Name == "Set")
                BuildChange(change, holder, caller);
            else if (change.Name != "Object" || !part.Root.Descendants("Slot").Any())
                Report(caller.File, change, "CB006", $"<Use> of '{path}' cannot hold <{change.Name}>");
    }

    /// <summary>Puts the objects that were written inside a <c>Use</c> element into the slot of the shared part.</summary>
    private void BuildGiven(SceneObject holder, TemplateScope scope)
    {
        if (scope.Given is not var (use, caller))
            return;
        var outer = user;
        user = null;
        foreach (var element in use.Elements("Object"))
            BuildObject(element, holder, caller, caller.File);
        user = outer;
    }

    private void ReadParam(XElement param, XElement use, TemplateScope caller, TemplateScope inner, List<(XAttribute, string, TemplateScope)> setters)
    {
        var name = (string?)param.Attribute("name") ?? "";
        string? text = null;
        var scope = inner;
        if (use.Attribute(name) is { } given)
            text = Expand(given, caller, out scope);
        if (text is null && param.Attribute("value") is { } standard)
            text = Expand(standard, inner, out scope);
        inner.Set(name, text, scope);
        if (!string.IsNullOrEmpty(text) && param.Attribute("sets") is { } sets)
            setters.Add((sets, text, scope));
    }

    /// <summary>Changes a shared part where it is used: object values, fields, further components and children.</summary>
    private void BuildChange(XElement element, SceneObject holder, TemplateScope scope)
    {
        var at = (string?)element.Attribute("at") ?? "#";
        var target = at.StartsWith('#') ? TemplateAddress.Parse(at, withMember: false).Find(holder, holder) : null;
        if (target is null)
        {
            Report(scope.File, element, "CB004", $"{at} leads nowhere");
            return;
        }
        foreach (var attribute in element.Attributes())
        {
            var name = attribute.Name.LocalName;
            if (name is "at" or "when" || Expand(attribute, scope, out var valueScope) is not { } text)
                continue;
            filling.Enqueue(() => SetMember(target, null, name == "to" ? "at" : name, text, valueScope, scope, attribute));
        }
        BuildContent(element, target, scope, changing: true);
    }

    private bool IsWanted(XElement element, TemplateScope scope) =>
        element.Attribute("when") is not { } when || Expand(when, scope, out _) is not (null or "" or "false" or "0");

    private string? Expand(XAttribute attribute, TemplateScope scope, out TemplateScope valueScope)
    {
        if (scope.TryExpand(attribute.Value, out var text, out valueScope))
            return text;
        Report(scope.File, attribute, "CB003", $"'{attribute.Value}' cannot be worked out");
        return null;
    }

    private static bool SetOnObject(SceneObject o, string name, string text)
    {
        Span<float> v = stackalloc float[3];
        switch (name)
        {
            case "name":
                o.Name = text;
                return true;
            case "tag":
                o.Tag = text;
                return true;
            case "layer":
                o.Layer = text;
                return true;
            case "active" when ValueText.TryParse(typeof(bool), text, out var active):
                o.Active = (bool)active!;
                return true;
            case "keep" when ValueText.TryParse(typeof(bool), text, out var keep):
                o.KeepAcrossLoads = (bool)keep!;
                return true;
            case "at" when ValueText.TryFloats(text, v, out var count) && count >= 2:
                o.LocalPosition = new Vector3(v[0], v[1], v[2]);
                return true;
            case "scale" when ValueText.TryFloats(text, v, out var count) && count >= 1:
                o.LocalScale = count == 1 ? new Vector3(v[0]) : new Vector3(v[0], v[1], count == 2 ? 1f : v[2]);
                return true;
            case "turn" when ValueText.TryFloats(text, v, out var count) && count is 1 or 3:
                o.LocalEuler = count == 1 ? new Vector3(0f, 0f, v[0]) : new Vector3(v[0], v[1], v[2]);
                return true;
            default:
                return false;
        }
    }

    private void Report(string file, XObject where, string code, string text) =>
        Errors.Add(new ContentError(file, ((IXmlLineInfo)where).LineNumber, code, text));
}
