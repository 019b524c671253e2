namespace Shopvane;

public static class DebugHelp
{
    public static bool isDebug() => GoogleSymble.isDebug;
}
