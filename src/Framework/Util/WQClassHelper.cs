namespace Shopvane;

/// <summary>Tests objects against class names that stand in the design data.</summary>
public static class WQClassHelper
{
    /// <summary>Whether the object is of the named class, or derives from it or implements it.</summary>
    public static bool IsOfTypeRepresentedByString(object candidate, string typeName)
    {
        for (var type = candidate.GetType(); type is not null; type = type.BaseType)
            if (type.Name == typeName || type.FullName == typeName)
                return true;
        return Array.Exists(candidate.GetType().GetInterfaces(), type => type.Name == typeName || type.FullName == typeName);
    }
}
