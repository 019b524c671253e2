using System.Reflection;

namespace Shopvane.Engine;

/// <summary>
/// Component classes by their simple name, which is data: templates, save files and calls by name use it.
/// Only classes of the assemblies named at start can be found.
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
    /// Learns beside the game what templates and steps need to know of every component class: each one takes a part of a millisecond, and a
    /// window that first opens brings dozens.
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

    /// <summary>All classes of the game that derive from one.</summary>
    public static IEnumerable<Type> Derived(Type from) => List.SelectMany(static assembly => assembly.GetTypes()).Where(type => type.IsSubclassOf(from));

    /// <summary>The component class of exactly this simple name, or null.</summary>
    public static Type? Component(string name) => Components.GetValueOrDefault(name);
}
