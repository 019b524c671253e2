namespace Shopvane;

/// <summary>The bubble over the tree: a coin to plant, the time that is left, or coins to pick.</summary>
public sealed partial class MoneyTreeScript
{
    private const float BubbleHeight = 15f;

    /// <summary>How far above the tree's position its crown is, where coins leap out and the bubble floats.</summary>
    public float crownHeight = 60f;

    /// <summary>How much lower the bubble floats over an empty place, and over a growing tree.</summary>
    private const float EmptyDrop = 90f, GrowingDrop = 60f;

    private WQGuitarPick? _pick;

    public void CreatePick()
    {
        if (_pick != null || state is null || WQLevelManager.CurLevel < UnLockLevel)
            return;
        switch (state.state)
        {
            case MoneyTreeState.MT_STATE_SEED:
                CreateSeedPick();
                break;
            case MoneyTreeState.MT_STATE_GROWING:
                CreateGrowingPick();
                break;
            case MoneyTreeState.MT_STATE_MATURE:
                CreateMaturePick();
                break;
        }
    }

    public void DestroyPick()
    {
        if (_pick != null)
            Destroy(_pick.Owner);
        _pick = null;
        isGift = false;
    }

    public void CreateSeedPick()
    {
        if (!WQGameManager.VisitMode)
            Float(WQGuitarPickManager.Instance?.SpawnPick(Owner, BubbleHeight, "coin"), isForVisitors: false, EmptyDrop);
    }

    public void CreateGrowingPick()
    {
        var seconds = (int)state!.growingSeconds;
        var bubble = WQGuitarPickManager.Instance?.SpawnPick(
            seconds, WQTime.CurrentUnix() + seconds, Owner, BubbleHeight, "money-tree", isConstruction: false, null);
        Float(bubble, isForVisitors: true, GrowingDrop);
    }

    public void CreateMaturePick()
    {
        if (!WQGameManager.VisitMode || state!.canSteal && NeighborVisitManager.isFriend)
            Float(WQGuitarPickManager.Instance?.SpawnPick(Owner, BubbleHeight, "coin-pile"), isForVisitors: true, 0f);
    }

    private void Float(WQGuitarPick? pick, bool isForVisitors, float drop)
    {
        _pick = pick;
        if (pick == null)
            return;
        pick.Owner.Name = "MoneyTreeBubble";
        pick.ShowOnVisitModel = isForVisitors;
        pick.ClickHandler += () => OnTap(showArrow: false);
        if (pick.Get<WQUIFollowTarget>() is { } follower)
            follower.worldOffset = new Vector3(0f, crownHeight - drop, 0f);
    }
}
