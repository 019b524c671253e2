namespace Shopvane;

/// <summary>A group of helpers in the window that lists all of them. It appears together with the entry that it leads to.</summary>
/// <param name="name">The name of the entry, and the key suffix of its texts.</param>
/// <param name="way">The name of the entry that leads to the helpers.</param>
public sealed class Helper(int order, string name, string sign, string way, HudPlace place = HudPlace.Farm)
    : HudEntry(HudGroup.Helpers, order, name, sign, "Dialogs:Helpers_" + name)
{
    private HudEntry Way => field ??= Find(way, place);

    public override int OpensAt => Way.OpensAt;

    public override int Reached => Way.Reached;

    public override string LevelSign => Way.LevelSign;

    public override string LevelText => Way.LevelText;

    /// <summary>Leads to the helpers, and closes the window that lists them.</summary>
    public override SceneObject? Open()
    {
        WQUIManager.Instance?.CloseAllDialogs(immediately: false);
        return Opens is null ? Way.Open() : base.Open();
    }

    /// <summary>A text such as "2 of 3 are free".</summary>
    public static string Free(int free, int all) => Words(all == 0 ? "Nobody" : "Free", free, all);

    /// <summary>A text such as "4 are here, 1 is hungry".</summary>
    public static string Hungry(int hungry, int all) => Words(all == 0 ? "Nobody" : hungry == 0 ? "Fed" : "Hungry", hungry, all);

    private static string Words(string key, int count, int all) => VLoc.T2("Dialogs", "Helpers_" + key, "count", count, "all", all) ?? "";
}
