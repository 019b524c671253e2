namespace Shopvane;

/// <summary>Checks objects against class names in the design data.</summary>
public static class WQClassHelper
{
    /// <summary>Whether the object's class has this name, or derives from a class or implements an interface of this name.</summary>
    public static bool IsOfTypeRepresentedByString(object candidate, string typeName)
    {
        for (var type = candidate.GetType(); type is not null; type = type.BaseType)
            if (type.Name == typeName || type.FullName == typeName)
                return true;
        return Array.Exists(candidate.GetType().GetInterfaces(), type => type.Name == typeName || type.FullName == typeName);
    }
}
