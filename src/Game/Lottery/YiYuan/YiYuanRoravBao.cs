namespace Shopvane;

/// <summary>The one-yuan lottery. Its dialog is not open yet; the prizes that the server names are kept for it.</summary>
public static class YiYuanRoravBao
{
    private static readonly PerRun<List<RoravBaoInfo>> Prizes = new(static () => []);

    public static List<RoravBaoInfo> roravBaoInfo => Prizes.Value;

    /// <summary>News of a known prize takes the place of the old.</summary>
    public static void TakeInfo(RoravBaoInfo info)
    {
        var known = roravBaoInfo.FindIndex(other => other.uuid == info.uuid);
        if (known >= 0)
            roravBaoInfo[known] = info;
        else
            roravBaoInfo.Add(info);
    }
}
