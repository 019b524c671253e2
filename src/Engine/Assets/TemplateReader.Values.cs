using System.Collections;
using System.Xml.Linq;

namespace Shopvane.Engine;

internal sealed partial class TemplateReader
{
    /// <summary>Fills a component or record: attributes are its plain fields, child elements its lists and records.</summary>
    private void FillMembers(object target, Type type, XElement element, TemplateScope scope, SceneObject holder)
    {
        foreach (var attribute in element.Attributes())
        {
            if (attribute.Name == "when" || Expand(attribute, scope, out var valueScope) is not { } text)
                continue;
            if (FindMember(type, attribute.Name.LocalName) is { } member)
                SetValue(target, member, text, valueScope, holder, attribute, scope);
            else
                Report(scope.File, attribute, "CB002", $"{type.Name} has no field {attribute.Name}");
        }
        foreach (var child in element.Elements())
        {
            if (FindMember(type, child.Name.LocalName) is not { } member)
                Report(scope.File, child, "CB002", $"{type.Name} has no field {child.Name}");
            else if (ReadElement(member.Type, child, scope, holder) is { } value)
                member.Set(target, value);
        }
    }

    private static AuthoredMember? FindMember(Type type, string name) =>
        AuthoredMember.Find(type, name)
        ?? Array.Find(AuthoredMember.Of(type), m => m.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    private void SetValue(object target, AuthoredMember member, string text, TemplateScope scope, SceneObject holder, XObject where, TemplateScope writer)
    {
        if (TryRead(member.Type, text, scope, holder, out var value, out var problem))
            member.Set(target, value);
        else
            Report(writer.File, where, problem.Code, $"{member.Name}: {problem.Text}");
    }

    private object? ReadElement(Type type, XElement element, TemplateScope scope, SceneObject holder)
    {
        if (AuthoredMember.ElementType(type) is { } itemType && element.HasElements)
        {
            var items = new List<object?>();
            foreach (var child in element.Elements())
                if (IsWanted(child, scope))
                    items.Add(ReadElement(itemType, child, scope, holder));
            return ToList(type, itemType, items);
        }
        if (AuthoredMember.IsRecord(type) && type != typeof(Callback))
        {
            var record = Activator.CreateInstance(type, true)!;
            FillMembers(record, type, element, scope, holder);
            return record;
        }
        var raw = (string?)element.Attribute("value") ?? element.Value.Trim();
        if (!scope.TryExpand(raw, out var text, out var valueScope) || text is null)
            return null;
        if (TryRead(type, text, valueScope, holder, out var value, out var problem))
            return value;
        Report(scope.File, element, problem.Code, $"{element.Name}: {problem.Text}");
        return null;
    }

    private bool TryRead(Type type, string text, TemplateScope scope, SceneObject holder, out object? value, out (string Code, string Text) problem)
    {
        problem = default;
        value = null;
        if (AuthoredMember.ElementType(type) is { } itemType)
        {
            var items = new List<object?>();
            foreach (var part in SplitList(itemType, text))
            {
                if (!TryRead(itemType, part, scope, holder, out var item, out problem))
                    return false;
                items.Add(item);
            }
            value = ToList(type, itemType, items);
            return true;
        }
        if (type == typeof(Callback))
            return TryReadCall(text, scope, holder, out value, out problem);
        if (typeof(EngineObject).IsAssignableFrom(type))
            return TryReadReference(type, text, scope, holder, out value, out problem);
        if (AuthoredMember.IsRecord(type))
        {
            problem = ("CB003", $"a {type.Name} is written as an element of its own");
            return false;
        }
        if (ValueText.TryParse(type, text, out value))
            return true;
        problem = ("CB003", $"'{text}' is no {type.Name}");
        return false;
    }

    private bool TryReadReference(Type type, string text, TemplateScope scope, SceneObject holder, out object? value, out (string Code, string Text) problem)
    {
        problem = default;
        value = null;
        if (text.Length == 0)
            return true;
        if (text[0] != '#')
        {
            value = assets(type, text);
            problem = ("CB005", $"there is no {type.Name} '{text}'");
            return value != null;
        }
        var address = TemplateAddress.Parse(text, false);
        if (address.Find(scope.Root, holder) is { } found)
            value = type == typeof(SceneObject) ? found
                : address.Component is { } name ? found.Get(name)
                : found.Get(type);
        problem = ("CB004", $"{text} leads to no {type.Name}");
        return type.IsInstanceOfType(value);
    }

    private static bool TryReadCall(string text, TemplateScope scope, SceneObject holder, out object? value, out (string Code, string Text) problem)
    {
        problem = default;
        value = null;
        if (text.Length == 0)
            return true;
        string? argument = null;
        var call = text;
        if (text.EndsWith(')') && text.IndexOf('(') is > 0 and var open)
        {
            argument = text[(open + 1)..^1];
            call = text[..open];
        }
        var address = call[0] == '#' ? TemplateAddress.Parse(call, true) : default;
        if (address.Member is not { } method || address.Find(scope.Root, holder) is not { } found)
        {
            problem = ("CB004", $"{text} leads to no method");
            return false;
        }
        var target = address.Component is { } name ? found.Get(name) : found.Components.FirstOrDefault(c => c.Kind.IsCallable(method));
        if (target is null || !target.Kind.IsCallable(method))
        {
            problem = ("CB008", $"{text}: no callable method of this name");
            return false;
        }
        value = new Callback { target = target, method = method, argument = argument };
        return true;
    }

    private void SetAt(string text, string value, TemplateScope valueScope, TemplateScope scope, XObject where)
    {
        var address = TemplateAddress.Parse(text.Trim(), true);
        if (address.Member is { } member && address.Find(scope.Root, scope.Root) is { } target)
            SetMember(target, address.Component, member, value, valueScope, scope, where);
        else
            Report(scope.File, where, "CB004", $"{text} leads nowhere");
    }

    /// <summary>Sets a value of the object itself, or a field of the first component there that has it.</summary>
    private void SetMember(SceneObject target, string? component, string name, string text, TemplateScope valueScope, TemplateScope scope, XObject where)
    {
        if (component is null && name.IndexOf('.') is > 0 and var dot)
            (component, name) = (name[..dot], name[(dot + 1)..]);
        if (component is null && SetOnObject(target, name, text))
            return;
        foreach (var c in target.Components)
            if ((component is null || c.GetType().Name == component) && FindMember(c.GetType(), name) is { } member)
            {
                SetValue(c, member, text, valueScope, target, where, scope);
                return;
            }
        Report(scope.File, where, "CB002", $"{target.Path} has no {name}");
    }

    private static string[] SplitList(Type itemType, string text)
    {
        if (text.Length == 0)
            return [];
        if (text.Contains('|') || !itemType.IsPrimitive && !itemType.IsEnum)
            return text.Split('|');
        return text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
    }

    private static object ToList(Type type, Type itemType, List<object?> items)
    {
        if (type.IsArray)
        {
            var array = Array.CreateInstance(itemType, items.Count);
            for (var i = 0; i < items.Count; i++)
                array.SetValue(items[i], i);
            return array;
        }
        var list = (IList)Activator.CreateInstance(type)!;
        foreach (var item in items)
            list.Add(item);
        return list;
    }
}
