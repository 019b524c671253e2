namespace Shopvane;

/// <summary>The classes of scripted actions, which the data names.</summary>
public static class ProtoActionHelper
{
    public static Type[] GetActionTypes() =>
        [.. TypeRegistry.Derived(typeof(WQProtoActionController))];
}
