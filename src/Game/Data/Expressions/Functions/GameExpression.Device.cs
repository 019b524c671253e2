namespace Shopvane;

public sealed partial class GameExpression
{
    private static void RegisterDevice()
    {
        Register("isAndroid", [], _ => true);
        Register("isIOS", [], _ => false);
    }
}
