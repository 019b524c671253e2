namespace Shopvane.Engine;

public sealed partial class SceneObject
{
    /// <summary>The objects at the top of the running scene, inactive ones too.</summary>
    public static IReadOnlyList<SceneObject> Roots => World.Roots;

    internal bool InDoomedTree
    {
        get
        {
            for (var o = this; o is not null; o = o.Parent)
                if (o.IsDoomed)
                    return true;
            return false;
        }
    }

    private bool IsShown => IsLive ? ActiveInHierarchy : active;

    /// <summary>The first component of a class or interface, in component order.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var c in components)
            if (!c.IsDoomed && c is T found)
                return found;
        return null;
    }

    /// <summary>The first component whose class has this simple name.</summary>
    public Component? Get(string typeName)
    {
        foreach (var c in components)
            if (!c.IsDoomed && c.GetType().Name == typeName)
                return c;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var c in components)
            if (!c.IsDoomed && type.IsInstanceOfType(c))
                return c;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    public IEnumerable<T> GetAll<T>() where T : class => Components.OfType<T>();

    /// <summary>The component of this object, or of the nearest parent that has one.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (var o = this; o is not null; o = o.Parent)
            if (o.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>Whether this is the given object or stands anywhere below it.</summary>
    public bool IsPartOf(SceneObject? whole)
    {
        for (var o = this; o is not null; o = o.Parent)
            if (ReferenceEquals(o, whole))
                return true;
        return false;
    }

    /// <summary>The first component on this object or below, depth first.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsShown)
            return null;
        if (Get<T>() is { } found)
            return found;
        foreach (var child in Children)
            if (child.GetInChildren<T>(includeInactive) is { } below)
                return below;
        return null;
    }

    /// <summary>All components of a class or interface on this object and below, depth first.</summary>
    public List<T> GetAllInChildren<T>(bool includeInactive = false) where T : class
    {
        var list = new List<T>();
        Collect(this);
        return list;

        void Collect(SceneObject o)
        {
            if (!includeInactive && !o.IsShown)
                return;
            foreach (var c in o.components)
                if (!c.IsDoomed && c is T found)
                    list.Add(found);
            foreach (var child in o.Children)
                Collect(child);
        }
    }

    /// <summary>A direct child by name, or by a path such as "A/B"; inactive ones too.</summary>
    public SceneObject? Find(string path)
    {
        var o = this;
        foreach (var range in path.AsSpan().Split('/'))
        {
            SceneObject? next = null;
            foreach (var child in o.Children)
                if (path.AsSpan()[range].SequenceEqual(child.name))
                {
                    next = child;
                    break;
                }
            if (next is null)
                return null;
            o = next;
        }
        return o;
    }

    /// <summary>Finds an object anywhere below by its name, depth first, inactive ones too.</summary>
    public SceneObject? FindDeep(string childName)
    {
        foreach (var child in Children)
        {
            if (child.name == childName)
                return child;
            if (child.FindDeep(childName) is { } below)
                return below;
        }
        return null;
    }

    /// <summary>An active object anywhere, by name or by a path from a root such as "Root/Child".</summary>
    public static SceneObject? FindActive(string nameOrPath) => World.FindActive(nameOrPath);

    /// <summary>All active objects with this name, in the order in which they were added.</summary>
    public static IEnumerable<SceneObject> FindAllActive(string name) => World.Names.All(name);

    /// <summary>All live components of a class or interface on active objects, in the order of creation.</summary>
    public static List<T> FindAll<T>() where T : class => World.FindAll<T>();

    public static T? FindFirst<T>() where T : class => World.FindFirst<T>();

    /// <summary>Calls a <see cref="CallableAttribute"/> method on every component here that has it.</summary>
    public void SendMessage(string method, object? argument = null)
    {
        if (!IsLive || InDoomedTree)
            return;
        for (var i = 0; i < components.Count; i++)
            if (!components[i].IsDoomed)
                components[i].Kind.Call(components[i], method, argument);
    }
}
