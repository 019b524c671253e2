using System.Reflection;

namespace Shopvane;

/// <summary>Knows where to look for classes that the data names.</summary>
public static class MondraScriptHelper
{
    /// <summary>The assemblies with the game's own code.</summary>
    public static IReadOnlyList<Assembly> Assemblies => TypeRegistry.Assemblies;
}
