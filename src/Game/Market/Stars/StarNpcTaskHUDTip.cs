namespace Shopvane;

/// <summary>Shows on the stars' button who comes next, and when.</summary>
public class StarNpcTaskHUDTip : Component
{
    public Sprite StarIcon;
    public Label TimeText;

    private string DefaultIconAtlas, DefaultIconString;
    private Vector3 defaultSize;
    private MarketStarNpcTaskItem? itemShow;
    private int shownSeconds = -1;

    public override void Awake()
    {
        (DefaultIconAtlas, DefaultIconString, defaultSize) = (StarIcon.AtlasName, StarIcon.SpriteName, StarIcon.Owner.LocalScale);
        MarketStarNpcManager.Instance!.OnStarNpcTaskReset += Choose;
        MarketStarNpcManager.Instance.OnStarNpcTaskTrigger += Choose;
        MarketStarNpcManager.OnNpcUnlockedEvent += Choose;
        Choose();
    }

    public override void OnDestroy()
    {
        if (MarketStarNpcManager.Instance is { } manager)
        {
            manager.OnStarNpcTaskReset -= Choose;
            manager.OnStarNpcTaskTrigger -= Choose;
        }
        MarketStarNpcManager.OnNpcUnlockedEvent -= Choose;
    }

    public override void Update()
    {
        if (itemShow == null || (int)itemShow.leftSeconds == shownSeconds)
            return;
        shownSeconds = (int)itemShow.leftSeconds;
        TimeText.Text = WQTime.SecondsAsFormattedNormal(shownSeconds);
    }

    private void Choose()
    {
        itemShow = MarketStarNpcManager.isCoolingDown ? null : MarketStarNpcManager.Instance!.getTaskList().Expected.MinBy(static visit => visit.leftSeconds);
        shownSeconds = -1;
        TimeText.Owner.Active = itemShow != null;
        (StarIcon.AtlasName, StarIcon.SpriteName, StarIcon.Owner.LocalScale) = (DefaultIconAtlas, DefaultIconString, defaultSize);
        if (itemShow != null)
            StarIcon.SetSpriteToFit(itemShow.npcConfig.headIcon);
    }
}
