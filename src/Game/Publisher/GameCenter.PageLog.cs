namespace Shopvane;

public partial class GameCenter
{
    private const int PageLog = 8;

    /// <summary>Tells the publisher what players do.</summary>
    public static void SendPageTypeLog(int type, string from, string to, string remark)
    {
        if (GoogleSymble.isGoogle)
            Overseas?.sendLog(PageLog, ("PageType", 1), ("PageFrom", from), ("PageTo", to), ("PageRemark", remark));
        else
            Sdk?.sendLogT(PageLog, ("PageType", type), ("PageFrom", from), ("PageTo", to), ("PageRemark", remark));
    }
}
