using System.Reflection;

namespace Shopvane.Engine;

/// <summary>
/// Component classes by their simple name. Templates, save files and calls by name contain these names, so
/// a renamed class breaks them. Only classes of the registered assemblies are found.
/// </summary>
public static class TypeRegistry
{
    private static readonly List<Assembly> List = [];
    private static readonly Dictionary<string, Type> Components = [];

    static TypeRegistry() => Add(typeof(TypeRegistry).Assembly);

    public static IReadOnlyList<Assembly> Assemblies => List;

    public static IReadOnlyCollection<Type> AllComponents => Components.Values;

    public static void Add(Assembly assembly)
    {
        if (List.Contains(assembly))
            return;
        foreach (var used in assembly.GetReferencedAssemblies())
            if (used.Name!.StartsWith("Shopvane.", StringComparison.Ordinal))
                Add(Assembly.Load(used));
        List.Add(assembly);
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsAbstract || type.ContainsGenericParameters || !type.IsSubclassOf(typeof(Component)))
                continue;
            if (!Components.TryAdd(type.Name, type))
                throw new InvalidOperationException($"Two components are called {type.Name}: {Components[type.Name].FullName} and {type.FullName}");
        }
    }

    /// <summary>
    /// Reads in the background what the engine has to know of every component class. Each takes a fraction of a
    /// millisecond, and a window that opens for the first time would otherwise read dozens at once.
    /// </summary>
    internal static void Prepare()
    {
        var classes = Components.Values.ToArray();
        Task.Run(() =>
        {
            foreach (var type in classes)
            {
                ComponentType.Of(type);
                AuthoredMember.Of(type);
            }
        });
    }

    /// <summary>All registered classes that derive from this one.</summary>
    public static IEnumerable<Type> Derived(Type from) => List.SelectMany(static assembly => assembly.GetTypes()).Where(type => type.IsSubclassOf(from));

    /// <summary>The component class of exactly this simple name, or null.</summary>
    public static Type? Component(string name) => Components.GetValueOrDefault(name);
}
