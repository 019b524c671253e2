namespace Shopvane;

/// <summary>The classes of scripted actions, which the data names.</summary>
public static class ProtoActionHelper
{
    public static Type[] GetActionTypes() =>
        [.. MondraScriptHelper.Assemblies.SelectMany(module => module.GetTypes()).Where(type => type.IsSubclassOf(typeof(WQProtoActionController)))];
}
