/*
 * Finds the marked methods by reflection and runs them when ProtoExpression.FunctionTable is first
 * read, so that they can fill that table.
 */
using System.Reflection;

namespace Shopvane;

/// <summary>Marks a method that registers functions for expressions. All of them run before the first expression needs one.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ProtoExpressionMethodTableSetup : Attribute
{
    private const BindingFlags Own = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// A marked method must be static, without parameters or result, or CreateDelegate throws.
    /// Methods of nested types aren't searched.
    /// </summary>
    private static readonly Lazy<Action[]> Methods = new(static () =>
    [
        .. TypeRegistry.Assemblies
            .SelectMany(static assembly => assembly.GetTypes())
            .Where(static type => !type.IsNested)
            .SelectMany(static type => type.GetMethods(Own))
            .Where(static method => method.IsDefined(typeof(ProtoExpressionMethodTableSetup)))
            .Select(static method => method.CreateDelegate<Action>()),
    ]);

    /// <summary>
    /// The caller sets its flag before this call, because RegisterFunction reads FunctionTable
    /// again.
    /// </summary>
    internal static void RunAll()
    {
        foreach (var register in Methods.Value)
            register();
    }
}
