namespace Shopvane.Engine;

/// <summary>Live objects by name, so that a search by name does not walk the scene.</summary>
internal sealed class NameIndex
{
    private readonly Dictionary<string, List<SceneObject>> byName = [];
    private int added;

    public void Add(SceneObject o)
    {
        if (!byName.TryGetValue(o.Name, out var list))
            byName[o.Name] = list = [];
        o.NameOrder = ++added;
        list.Add(o);
    }

    public void Remove(SceneObject o)
    {
        if (!byName.TryGetValue(o.Name, out var list))
            return;
        list.RemoveSorted(o, static o => o.NameOrder);
        if (list.Count == 0)
            byName.Remove(o.Name);
    }

    public SceneObject? Find(string name)
    {
        if (!byName.TryGetValue(name, out var list))
            return null;
        foreach (var o in list)
            if (o.ActiveInHierarchy && !o.InDoomedTree)
                return o;
        return null;
    }

    /// <summary>All active objects with this name, in the order in which they were added.</summary>
    public IEnumerable<SceneObject> All(string name) =>
        byName.TryGetValue(name, out var list) ? list.Where(static o => o.ActiveInHierarchy && !o.InDoomedTree) : [];
}
