using System.Reflection;

namespace Shopvane;

/// <summary>Where classes that the data names can stand.</summary>
public static class MondraScriptHelper
{
    /// <summary>The game's own code.</summary>
    public static IReadOnlyList<Assembly> Assemblies => TypeRegistry.Assemblies;
}
