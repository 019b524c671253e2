namespace Shopvane;

public partial class GameCenter
{
    /// <summary>Tells the publisher what players do. Here it goes to the log.</summary>
    public static void SendPageTypeLog(int type, string from, string to, string remark) => Log.Info($"Page log {type} {from}: {to} {remark}");
}
