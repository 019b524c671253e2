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
            if (AuthoredMember.Find(type, attribute.Name.LocalName) is { } member)
                SetValue(target, member, text, valueScope, holder, attribute, scope);
            else
                Report(scope.File, attribute, "CB002", $"{type.Name} has no field {attribute.Name}");
        }
        foreach (var child in element.Elements())
        {
            if (AuthoredMember.Find(type, child.Name.LocalName) is not { } member)
                Report(scope.File, child, "CB002", $"{type.Name} has no field {child.Name}");
            else if (ReadElement(member.Type, child, scope, holder) is { } value)
                member.Set(target, value);
        }
    }

    private void SetValue(object target, AuthoredMember member, string text, TemplateScope scope, SceneObject holder, XObject where, TemplateScope writer)
    {
        try
        {
            member.Set(target, Read(member.Type, text, scope, holder));
        }
        catch (Mistake mistake)
        {
            Report(writer.File, where, mistake.Code, $"{member.Name}: {mistake.Message}");
        }
    }

    private object? ReadElement(Type type, XElement element, TemplateScope scope, SceneObject holder)
    {
        if (AuthoredMember.ElementType(type) is { } itemType && element.HasElements)
        {
            var items = new List<object?>();
            foreach (var child in element.Elements())
                if (IsWanted(child, scope))
                    items.Add(ReadElement(itemType, child, scope, holder));
            return AuthoredMember.MakeList(type, items);
        }
        if (AuthoredMember.IsRecord(type) && type != typeof(Callback))
        {
            var record = Activator.CreateInstance(type, nonPublic: true)!;
            FillMembers(record, type, element, scope, holder);
            return record;
        }
        var raw = (string?)element.Attribute("value") ?? element.Value.Trim();
        if (!scope.TryExpand(raw, out var text, out var valueScope) || text is null)
            return null;
        try
        {
            return Read(type, text, valueScope, holder);
        }
        catch (Mistake mistake)
        {
            Report(scope.File, element, mistake.Code, $"{element.Name}: {mistake.Message}");
            return null;
        }
    }

    /// <exception cref="Mistake">The text is not a valid value, or its reference leads nowhere.</exception>
    private static object? Read(Type type, string text, TemplateScope scope, SceneObject holder)
    {
        if (AuthoredMember.ElementType(type) is { } itemType)
            return AuthoredMember.MakeList(type, [.. SplitList(itemType, text).Select(part => Read(itemType, part, scope, holder))]);
        if (type == typeof(Callback))
            return text.Length == 0 ? null : ReadCall(text, scope, holder);
        if (typeof(EngineObject).IsAssignableFrom(type))
            return text.Length == 0 ? null : ReadReference(type, text, scope, holder);
        if (AuthoredMember.IsRecord(type))
            throw new Mistake("CB003", $"a {type.Name} is written as an element of its own");
        return ValueText.TryParse(type, text, out var value) ? value : throw new Mistake("CB003", $"'{text}' is no {type.Name}");
    }

    private static EngineObject ReadReference(Type type, string text, TemplateScope scope, SceneObject holder)
    {
        if (text[0] != '#')
            return Assets.Load(type, text) ?? throw new Mistake("CB005", $"there is no {type.Name} '{text}'");
        var address = TemplateAddress.Parse(text, withMember: false);
        var found = address.Find(scope.Root, holder);
        // A shared part may have added a child of the same name.
        if (found?.Parent is { } parent
            && address.Path.EndsWith(found.Name, StringComparison.Ordinal)
            && parent.AllChildren.Count(child => child.Name == found.Name) > 1)
            throw new Mistake("CB004", $"{text} leads to more than one object");
        EngineObject? named = type == typeof(SceneObject) ? found
            : address.Component is { } name ? found?.Get(name)
            : found?.Get(type);
        return type.IsInstanceOfType(named) ? named! : throw new Mistake("CB004", $"{text} leads to no {type.Name}");
    }

    private static Callback ReadCall(string text, TemplateScope scope, SceneObject holder)
    {
        string? argument = null;
        var call = text;
        if (text.EndsWith(')') && text.IndexOf('(') is > 0 and var open)
        {
            argument = text[(open + 1)..^1];
            call = text[..open];
        }
        var address = call[0] == '#' ? TemplateAddress.Parse(call, withMember: true) : default;
        if (address.Member is not { } method || address.Find(scope.Root, holder) is not { } found)
            throw new Mistake("CB004", $"{text} leads to no method");
        var target = address.Component is { } name ? found.Get(name) : found.Components.FirstOrDefault(c => c.Kind.IsCallable(method));
        if (target is null || !target.Kind.IsCallable(method))
            throw new Mistake("CB008", $"{text}: no callable method of this name");
        return new Callback { target = target, method = method, argument = argument };
    }

    private void SetAt(string text, string value, TemplateScope valueScope, TemplateScope scope, XObject where)
    {
        var address = TemplateAddress.Parse(text.Trim(), withMember: true);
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
            if ((component is null || c.GetType().Name == component) && AuthoredMember.Find(c.GetType(), name) is { } member)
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

    /// <summary>What is wrong with a value. Whoever catches it adds the file and line.</summary>
    private sealed class Mistake(string code, string text) : Exception(text)
    {
        public string Code => code;
    }
}
