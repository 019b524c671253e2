using System.Reflection;
using System.Runtime.CompilerServices;

namespace Shopvane.Engine;

/// <summary>
/// Counts the games that ran in this process and resets static state between them: static events and writable static fields
/// of the registered assemblies go back to 0 or null, <see cref="PerRun{T}"/> values are made again.
/// </summary>
public static class Runs
{
    private static readonly List<Action> Resets = [];
    private static readonly HashSet<Assembly> Known = [];

    /// <summary>In a box, or the reset would clear it as well.</summary>
    private static readonly StrongBox<int> Counter = new();

    public static int Number => Counter.Value;

    internal static void Begin()
    {
        Counter.Value++;
        foreach (var assembly in TypeRegistry.Assemblies)
            if (Known.Add(assembly))
                Collect(assembly);
        foreach (var reset in Resets)
            reset();
    }

    private static void Collect(Assembly assembly)
    {
        var done = new HashSet<Type>();
        foreach (var type in assembly.GetTypes())
            // A generic base class has separate statics for each type argument; only the classes derived from it lead there.
            for (var t = type; t != null && t.Assembly == assembly && !t.ContainsGenericParameters; t = t.BaseType)
                if (done.Add(t))
                    CollectFields(t);
    }

    private static void CollectFields(Type type)
    {
        // Types that the compiler makes for lambdas only hold caches.
        if (type.Name.StartsWith('<') || type.IsEnum)
            return;
        const BindingFlags flags = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (var field in type.GetFields(flags))
        {
            if (field.IsInitOnly || field.IsLiteral || field.IsDefined(typeof(ThreadStaticAttribute)))
                continue;
            var hasValue = field.FieldType.IsValueType && Nullable.GetUnderlyingType(field.FieldType) is null;
            var empty = hasValue ? RuntimeHelpers.GetUninitializedObject(field.FieldType) : null;
            Resets.Add(() => field.SetValue(null, empty));
        }
    }
}
