using System.Reflection;

namespace Shopvane;

/// <summary>
/// Start-up routines and what they wait for. Nodes are routines and the classes that own them: a class is finished once
/// all its routines are, and everything that those wait for.
/// </summary>
public sealed class WQInitializerGraph
{
    public readonly Digraph graph = new();
    public readonly HashSet<Type> typesProvided = [];
    public readonly HashSet<Type> typesRequired = [];

    /// <summary>Nothing is ever removed, so it enumerates in the order of adding.</summary>
    public readonly HashSet<object> nodes = [];

    /// <summary>Why the last sorting failed, in words that name the classes.</summary>
    public string? Fault { get; private set; }

    /// <param name="initializer">If it was added before, it gets the new dependencies as well.</param>
    /// <param name="dependencies">Classes of managers, or single routines.</param>
    public void AddInitializer(WQInitializerCoroutine initializer, params object?[] dependencies)
    {
        var owner = OwnerOf(initializer);
        nodes.Add(initializer);
        nodes.Add(owner);
        AddEdge(owner, initializer);
        typesProvided.Add(owner);
        foreach (var dependency in dependencies)
        {
            var routine = dependency as WQInitializerCoroutine;
            var type = dependency as Type ?? (routine is null ? null : OwnerOf(routine))
                ?? throw new ArgumentException("Each dependency must be either a Type or a WQStartupCoroutine.");
            typesRequired.Add(type);
            nodes.Add(type);
            if (routine is not null)
                nodes.Add(routine);
            AddEdge(owner, type);
            AddEdge(owner, routine);
            AddEdge(initializer, type);
            AddEdge(initializer, routine);
        }
    }

    public void AddEdge(object? obj, object? dependency)
    {
        if (obj is not null && dependency is not null)
            graph.AddEdge(obj, dependency);
    }

    /// <summary>Whether everything that a node waits for has finished.</summary>
    public bool CanRun(HashSet<object> completedList, object next) =>
        completedList.Contains(next) || !graph.Successors.TryGetValue(next, out var waitsFor) || waitsFor.TrueForAll(completedList.Contains);

    /// <summary>Sorts all nodes, each after everything that it waits for. Null when that is impossible; <see cref="Fault"/> then says why.</summary>
    public List<object>? TopologicalSort()
    {
        Fault = FindFault();
        if (Fault is not null)
            return null;
        var order = new List<object>(nodes.Count);
        var visited = new HashSet<object>();
        var ready = new Queue<object>(nodes.Where(node => !graph.Successors.ContainsKey(node)));
        var queued = new HashSet<object>(ready);
        while (ready.TryDequeue(out var next))
        {
            visited.Add(next);
            order.Add(next);
            foreach (var node in nodes)
                if (!queued.Contains(node) && graph.Successors[node].TrueForAll(visited.Contains))
                {
                    queued.Add(node);
                    ready.Enqueue(node);
                }
        }
        return order;
    }

    public static string NodeName(object node) =>
        node is WQInitializerCoroutine routine ? $"{OwnerOf(routine).FullName}.{routine.Method.Name}" : ((Type)node).FullName!;

    /// <summary>The class that declares the method.</summary>
    public static Type OwnerOf(WQInitializerCoroutine routine) => routine.GetMethodInfo().DeclaringType!;

    private string? FindFault()
    {
        foreach (var component in graph.GetStronglyConnectedComponents())
            if (component.Count > 1)
                return $"These wait for each other: {string.Join(", ", component.Select(NodeName).Order())}";
        var missing = typesRequired.Except(typesProvided).Select(NodeName).ToList();
        if (missing.Count == 0)
            return null;
        var waiting = graph.Successors
            .Where(pair => pair.Key is WQInitializerCoroutine && pair.Value.Exists(s => s is Type type && !typesProvided.Contains(type)))
            .Select(pair => NodeName(pair.Key));
        return $"Nobody registered a start-up routine for {string.Join(", ", missing)}, which {string.Join(", ", waiting)} wait for";
    }
}
