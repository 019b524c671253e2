namespace Shopvane;

/// <summary>A reward from dialogs, quests, gifts and sales.</summary>
public class MyDoober : CustomDoober
{
    private const float BesideEachOther = 0.26f, AboveHead = 0.36f;

    /// <summary>The distance between rewards in a list, and their size there as a share of the usual one.</summary>
    private const float BesideInList = 0.13f, SizeInList = 0.5f;

    /// <summary>Shown after the amount, instead of the item's name.</summary>
    public string? customDesc;

    /// <summary>The object over which it starts.</summary>
    public SceneObject? sourceTran;

    /// <summary>Whether it gives the reward; false when the code that makes it does.</summary>
    public bool addInventory = true;

    public bool inMarketHud;

    /// <summary>Whether the player first sees it above the place where it was earned, and not in the middle of the screen.</summary>
    public bool staysNear;

    /// <summary>Whether it comes out of a list that tells the amounts by itself. It then stays in its line, and is small enough not to hide others.</summary>
    public bool isInList;

    /// <summary>Called whenever a reward of this class reaches its counter.</summary>
    public static Action? FinishCallback;

    /// <summary>Called when this reward reaches its counter.</summary>
    [Runtime] public Action? ReachOutCallback;

    public MyDoober() => (flyPos, textColor) = (new Vector3(0.6f, -0.1f, 0.5f), EarnedText);

    public override void Start()
    {
        if (sourceTran != null)
            Owner.Position = sourceTran.Position with { Z = 0.5f };
        if (isInList)
            maxScaleDivisor *= SizeInList;
        base.Start();
    }

    protected override void Grant()
    {
        if (addInventory || grantImmediately)
            Owe(grantImmediately);
    }

    protected override void setFlyPos()
    {
        if (isInList)
            flyPos = Owner.Position + new Vector3(getPosXInList(index, dooberAmount, BesideInList), 0f, 0f);
        else if (staysNear)
            flyPos = Owner.Position + new Vector3(getPosXInList(index, dooberAmount, BesideEachOther), AboveHead, 0f);
        else
            base.setFlyPos();
    }

    protected override void OnReachHudReadout()
    {
        base.OnReachHudReadout();
        FinishCallback?.Invoke();
        ReachOutCallback?.Invoke();
    }

    /// <summary>Shows the amount. Rewards of a batch have no names, which would run into one another.</summary>
    protected override void addDesc(Vector3 position)
    {
        if (customDesc != null)
            Tell($"+{amount:N0}{customDesc}", position);
        else if (!FliesToCounter || WQGameManager.VisitMode || !isInList && IsToldTwice(resourceType))
            Tell(dooberAmount > 1 ? $"+{amount:N0}" : AmountText(), position);
    }

    private void Tell(string text, Vector3 position) => WQFlyOffTextManager.Instance?.SpawnText(text, position, 1.5f, textColor, inMarketHud: inMarketHud);

    /// <summary>Whether there is a text although the counter shows the reward, too. Most counters say enough by themselves.</summary>
    private static bool IsToldTwice(string item) => item is "xp" or "Event_Points" or "coin" or "key"
        or "Stamp_Rare_01" or "Stamp_Uncommon_01" or "Stamp_Common_01" or "market_prise" or "market_energy";
}
