using System.Reflection;

namespace Shopvane.Engine;

/// <summary>Finds static events that still call destroyed objects. Somewhere a "-=" is missing.</summary>
public static class ForgottenHandlers
{
    private static readonly PerRun<FieldInfo[]> Events = new(static () =>
        [.. TypeRegistry.Assemblies
            .SelectMany(static assembly => assembly.GetTypes())
            .Where(static type => !type.ContainsGenericParameters && !type.Name.StartsWith('<'))
            .SelectMany(static type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Where(static field => typeof(Delegate).IsAssignableFrom(field.FieldType))]);

    public static IReadOnlyList<string> Find() =>
        [.. from field in Events.Value
            from handler in (field.GetValue(null) as Delegate)?.GetInvocationList() ?? []
            where handler.Target is EngineObject target && target == null
            select $"{field.DeclaringType!.Name}.{field.Name} still calls {handler.Method.DeclaringType!.Name}.{handler.Method.Name}"];
}
