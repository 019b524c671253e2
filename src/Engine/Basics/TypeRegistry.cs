using System.Reflection;

namespace Shopvane.Engine;

/// <summary>
/// Component classes by their simple name, which is data: templates, save files and calls by name use it.
/// Only classes of the assemblies named at start can be found.
/// </summary>
public static class TypeRegistry
{
    private static readonly List<Assembly> List = [typeof(TypeRegistry).Assembly];
    private static readonly Dictionary<string, Type> Components = [];
    private static int scanned;

    public static IReadOnlyList<Assembly> Assemblies => List;

    public static void Add(Assembly assembly)
    {
        lock (List)
            if (!List.Contains(assembly))
                List.Add(assembly);
    }

    /// <summary>The component class of exactly this simple name, or null.</summary>
    public static Type? Component(string name)
    {
        Scan();
        return Components.GetValueOrDefault(name);
    }

    public static IReadOnlyCollection<Type> AllComponents
    {
        get
        {
            Scan();
            return Components.Values;
        }
    }

    private static void Scan()
    {
        lock (List)
        {
            // The count lives in a plain static, which a new run sets back to 0: scanning again is harmless.
            for (; scanned < List.Count; scanned++)
                foreach (var type in List[scanned].GetTypes())
                {
                    if (type.IsAbstract || type.ContainsGenericParameters || !type.IsSubclassOf(typeof(Component)))
                        continue;
                    if (Components.TryGetValue(type.Name, out var other) && other != type)
                        throw new InvalidOperationException($"Two components are called {type.Name}: {other.FullName} and {type.FullName}");
                    Components[type.Name] = type;
                }
        }
    }
}
