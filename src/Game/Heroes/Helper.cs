namespace Shopvane;

/// <summary>Some who help the player, as the window of all helpers tells of them. They come with what they lead to.</summary>
/// <param name="name">The end of the keys of its texts, too.</param>
/// <param name="way">The entry that leads to them.</param>
public sealed class Helper(int order, string name, string sign, string way, HudPlace place = HudPlace.Farm)
    : HudEntry(HudGroup.Helpers, order, name, sign, "Dialogs:Helpers_" + name)
{
    private HudEntry Way => field ??= Find(way, place);

    public override int OpensAt => Way.OpensAt;

    public override int Reached => Way.Reached;

    public override string LevelSign => Way.LevelSign;

    public override string LevelText => Way.LevelText;

    /// <summary>In place of the window that tells of them.</summary>
    public override SceneObject? Open()
    {
        WQUIManager.Instance?.CloseAllDialogs(false);
        return Opens is null ? Way.Open() : base.Open();
    }

    /// <summary>"2 of 3 are free".</summary>
    public static string Free(int free, int all) => Words(all == 0 ? "Nobody" : "Free", free, all);

    /// <summary>"4 are here, 1 is hungry".</summary>
    public static string Hungry(int hungry, int all) => Words(all == 0 ? "Nobody" : hungry == 0 ? "Fed" : "Hungry", hungry, all);

    private static string Words(string key, int count, int all) => VLoc.T2("Dialogs", "Helpers_" + key, "count", count, "all", all) ?? "";
}
