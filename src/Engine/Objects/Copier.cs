using System.Collections;

namespace Shopvane.Engine;

/// <summary>Copies object trees with their authored members; references inside the tree point into the copy.</summary>
internal static class Copier
{
    /// <summary>Copies a tree and returns the copy of one part of it.</summary>
    public static T Copy<T>(SceneObject original, T part, SceneObject? parent, Action<T>? prepare) where T : EngineObject
    {
        var twins = new Dictionary<EngineObject, EngineObject>(ReferenceEqualityComparer.Instance);
        var copy = Build(original, parent, original.Name + "(Clone)", twins);
        foreach (var (from, to) in twins)
            if (from is Component)
                CopyMembers(from, to, twins);
        var copiedPart = (T)twins[part];
        prepare?.Invoke(copiedPart);
        if (parent is null || parent.IsLive)
            World.Enter(copy);
        return copiedPart;
    }

    private static SceneObject Build(SceneObject original, SceneObject? parent, string name, Dictionary<EngineObject, EngineObject> twins)
    {
        var copy = SceneObject.CreateDetached(name, parent);
        // An object without a layer of its own takes that of its new parent.
        if (original.Layer != Layer.Default)
            copy.Layer = original.Layer;
        copy.Tag = original.Tag;
        copy.LocalPosition = original.LocalPosition;
        copy.LocalRotation = original.LocalRotation;
        copy.LocalScale = original.LocalScale;
        copy.Active = original.Active;
        twins[original] = copy;
        foreach (var component in original.AllComponents)
            if (!component.IsDoomed)
                twins[component] = copy.Add((Component)Activator.CreateInstance(component.GetType())!);
        foreach (var child in original.Children)
            Build(child, copy, child.Name, twins);
        return copy;
    }

    private static void CopyMembers(object from, object to, Dictionary<EngineObject, EngineObject> twins)
    {
        foreach (var member in AuthoredMember.Of(from.GetType()))
        {
            var value = member.Get(from);
            member.Set(to, member.IsPlain ? value : CopyValue(value, twins));
        }
    }

    private static object? CopyValue(object? value, Dictionary<EngineObject, EngineObject> twins)
    {
        switch (value)
        {
            case null:
                return null;
            case EngineObject reference:
                return twins.GetValueOrDefault(reference, reference);
            case IList list:
                return AuthoredMember.MakeList(list.GetType(), [.. list.Cast<object?>().Select(item => CopyValue(item, twins))]);
        }
        var type = value.GetType();
        if (!AuthoredMember.IsRecord(type))
            return value;
        var record = Activator.CreateInstance(type, nonPublic: true)!;
        CopyMembers(value, record, twins);
        return record;
    }
}
