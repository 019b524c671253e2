using System.Reflection;

namespace Shopvane;

/// <summary>Where classes that the data names can stand.</summary>
public static class MondraScriptHelper
{
    private static readonly string MainModule = typeof(MondraScriptHelper).Assembly.GetName().Name!;

    /// <summary>The game's own code, and modules that carry its name in theirs.</summary>
    public static List<Assembly> Assemblies { get; } = [.. AppDomain.CurrentDomain.GetAssemblies().Where(module => module.FullName!.Contains(MainModule))];
}
