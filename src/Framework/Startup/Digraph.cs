namespace Shopvane;

/// <summary>A graph of who waits for whom. Successors are listed in the order in which their edges were added.</summary>
public sealed class Digraph
{
    public readonly OrderedDictionary<object, List<object>> Successors = [];

    public void AddEdge(object vertex, object successor)
    {
        if (!Successors.TryGetValue(vertex, out var list))
            Successors.Add(vertex, list = []);
        list.Add(successor);
    }

    /// <summary>Tarjan's algorithm. A component with more than one node is a cycle.</summary>
    public List<HashSet<object>> GetStronglyConnectedComponents()
    {
        var components = new List<HashSet<object>>();
        var visited = new Dictionary<object, (int Index, int Low)>();
        var open = new Stack<object>();
        foreach (var vertex in Successors.Keys)
            if (!visited.ContainsKey(vertex))
                Visit(vertex);
        return components;

        int Visit(object vertex)
        {
            var index = visited.Count;
            var low = index;
            visited[vertex] = (index, low);
            open.Push(vertex);
            foreach (var successor in Successors.TryGetValue(vertex, out var list) ? list : [])
            {
                if (!visited.TryGetValue(successor, out var seen))
                    low = Math.Min(low, Visit(successor));
                else if (open.Contains(successor))
                    low = Math.Min(low, seen.Index);
            }
            visited[vertex] = (index, low);
            if (low != index)
                return low;
            var component = new HashSet<object>();
            object member;
            do
                component.Add(member = open.Pop());
            while (!member.Equals(vertex));
            components.Add(component);
            return low;
        }
    }
}
