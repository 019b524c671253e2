namespace Shopvane;

public static partial class GameExpression
{
    private static void RegisterDevice()
    {
        Register("isAndroid", [], _ => true);
        Register("isIOS", [], _ => false);
        Register("isKindle", [], _ => DeviceInfo.Current.Manufacturer == "Amazon");
        Register("getClientID", [], _ => QX.Vdk.QXConstants.ClientId);
        RegisterSearch("deviceModelContains", "modelName", () => DeviceInfo.Current.Model);
        // The game doesn't know where the player lives.
        RegisterSearch("countryCodeContains", "countryCode", () => null);
    }

    /// <summary>Adds a function that tells whether a text contains any of its arguments, in upper or lower case.</summary>
    private static void RegisterSearch(string name, string argument, Func<string?> text) =>
        ProtoExpression.RegisterFunction(name, $"'{argument}1', '{argument}2', ...", args =>
        {
            if (args.Length == 0)
                throw new ArgumentException($"{name} requires at least one {argument} string to look for.");
            return text() is { } present && args.Any(part => present.Contains((string)part!, StringComparison.OrdinalIgnoreCase));
        });
}
