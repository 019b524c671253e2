namespace Shopvane.Engine;

public static class EngineObjects
{
    /// <summary>The object itself, or a real null when it is null or destroyed.</summary>
    public static T? Alive<T>(this T? target) where T : class => target is EngineObject { Gone: true } ? null : target;
}
