namespace Shopvane;

/// <summary>Holds the listeners for the events of one object.</summary>
public class EventComponent : Component
{
    private readonly Dictionary<string, List<Action<EntityEvent>>> _dict = [];

    public IReadOnlyDictionary<string, List<Action<EntityEvent>>> Events => _dict;

    /// <summary>Sends an event to every object above this one, but not to this one itself.</summary>
    public static void FireParentsEvent(SceneObject source, EntityEvent evt)
    {
        for (var o = source.Parent; o != null; o = o.Parent)
            o.Get<EventComponent>()?.FireEvent(evt);
    }

    /// <summary>A listener that is added twice is called twice.</summary>
    public void AddListener(string name, Action<EntityEvent> listener)
    {
        if (!_dict.TryGetValue(name, out var list))
            _dict[name] = list = [];
        list.Add(listener);
    }

    public void RemoveListener(string name, Action<EntityEvent> listener)
    {
        if (_dict.TryGetValue(name, out var list) && list.Remove(listener) && list.Count == 0)
            _dict.Remove(name);
    }

    public bool HasListener(string name) => _dict.ContainsKey(name);

    public bool HasListener(string name, Action<EntityEvent> listener) => _dict.TryGetValue(name, out var list) && list.Contains(listener);

    /// <summary>Calls all listeners, including those that are added meanwhile.</summary>
    public void FireEvent(EntityEvent evt)
    {
        if (!_dict.TryGetValue(evt.Name, out var list))
            return;
        for (var i = 0; i < list.Count; i++)
            list[i](evt);
    }
}
