using QXGame;

namespace QXFamily;

/// <summary>Shows a player without a family which ones could be joined, and leads to founding one.</summary>
public class FamilyListPanel : Component
{
    private const int familyCount = 9;

    public Grid grid;

    private List<FamilyItem> unFullFamilyList = [];

    public override void Start()
    {
        FamilyInfoMgr.Instance.ForgetApplies();
        if (FamilyInfoMgr.Instance.mFamilyItem.Count > 0)
            InitFamilyList();
        else
            TryGetFamilyList();
    }

    /// <summary>Chooses the families to show: those with room first, and some at random if there are too many.</summary>
    public static List<FamilyItem> Choose(IReadOnlyList<FamilyItem> families)
    {
        var (full, open) = (families.Where(static family => family.IsFull).ToList(), families.Where(static family => !family.IsFull).ToList());
        return [.. Some(open, familyCount), .. Some(full, familyCount - open.Count)];

        static IEnumerable<FamilyItem> Some(List<FamilyItem> all, int room) =>
            all.Count <= room ? all : all.OrderBy(static _ => Rng.Range(0, int.MaxValue)).Take(Math.Max(0, room));
    }

    [Callable]
    public void OnDirectlyApply()
    {
        if (unFullFamilyList.Count == 0)
            MarketTools.Notice("family_list_none");
        else if (unFullFamilyList[0].IsFull)
            MarketTools.Notice("family_no_room");
        else
            Apply(unFullFamilyList.Find(static family => !family.IsFull && !FamilyInfoMgr.Instance.HasApplied(family.id)) ?? unFullFamilyList[0]);
    }

    [Callable]
    public static void OnCreateFamily() => WQUIManager.Instance?.OpenCustomDialog<FamilyCreatePanel>();

    /// <summary>Asks to join a family. It may agree at once or later. If it only says whom it is looking for, it doesn't count as asked.</summary>
    public void Apply(FamilyItem family) => UnlessInFamily(() => FamilyHelper.Send(NetProtocols.C_UI_ALLY_APPLY, _ =>
    {
        FamilyInfoMgr.Instance.SaveHasApplies(family.id);
        if (this != null)
            Show();
        UnlessInFamily(static () => MarketTools.Notice("family_asked"));
    }, null, "ihisb", family.id, WQLevelManager.CurLevel, IconManager.OwnHeadId, GameRegister.getPlayerName(), GameRegister.VipLevel));

    /// <summary>Enters the hall if the player belongs to a family, which the game may not know when the answer to an earlier request got lost.</summary>
    internal static void UnlessInFamily(Action join) => FamilyHelper.TryEnterFamily(static () =>
    {
        WQEngineNotifications.RaiseSound("sndFamilyJoin");
        WQUIManager.Instance?.CloseAllDialogs(immediately: false);
        WQUIManager.Instance?.OpenCustomDialog<FamilyMainPanel>();
    }, join);

    private void TryGetFamilyList() => FamilyHelper.Send(NetProtocols.C_UI_ALLY_LIST_VIEW, _ =>
    {
        if (this != null)
            InitFamilyList();
    }, null, "h", 0);

    private void InitFamilyList()
    {
        unFullFamilyList = Choose(FamilyInfoMgr.Instance.mFamilyItem);
        Show();
    }

    private void Show() => grid.Fill<FamilyListItem, FamilyItem>(unFullFamilyList, (card, family) => card.SetUp(family, this));
}
