namespace Shopvane;

/// <summary>The card of a star who is expected. It comes in from the side, counts down, and leaves when the star sets out.</summary>
public class StarNpcTaskPanelItem : Component
{
    /// <summary>How many seconds before the visit the player is told what the star would like to buy.</summary>
    private const int NoticeSeconds = 60;

    private const float ToasterSeconds = 1.5f;
    private const float DropSeconds = 1f;

    /// <summary>Everything that can be seen of the card.</summary>
    public SceneObject body;

    public Sprite taskWaitTip, itemIcon;
    public Label timeText;
    public WQTooltip tipPrefab;

    public Ease easeType = Ease.InQuad;
    public float moveDuration = 2f, scaleDuration = 0.5f, moveoffset = -500f, scaleOffset = 1.1f;

    private StarNpcPublishPanelGroup parent;
    private int TaskIndex;
    private bool isLeaving;
    private int preWait;

    public MarketStarNpcTaskItem bindItem { get; private set; }

    private string Wish => MarketStarNpcBuyer.WishOf(bindItem.npcConfig)?.NameForCureentLanguage() ?? "";

    public void Init(StarNpcPublishPanelGroup group, MarketStarNpcTaskItem visit, int index)
    {
        (parent, bindItem, TaskIndex) = (group, visit, index);
        taskWaitTip.SetSpriteToFit(visit.npcConfig.headIcon);
        StartRoutine(DropIn());
    }

    /// <summary>Puts the card in its place, as its movement ends when the HUD is hidden.</summary>
    public override void OnDisable() => body.LocalPosition = Vector3.Zero;

    public override void Update()
    {
        if (isLeaving)
            return;
        if (bindItem.TaskState != StarNpcTaskState.Wait || !MarketStarNpcManager.Instance!.getTaskList().taskList.Contains(bindItem))
        {
            Leave();
            return;
        }
        var left = (int)bindItem.leftSeconds;
        if (left == preWait)
            return;
        timeText.Text = MarketTools.ShortTime(left);
        itemIcon.SetSpriteToFit(MarketStarNpcBuyer.WishOf(bindItem.npcConfig)?.IconForCurrentLanguage());
        if (preWait > NoticeSeconds && left <= NoticeSeconds)
            MarketTools.ShowMarketToaster($"{bindItem.npcConfig.name} {GameText.Of("StartWillArriveToaster", Wish)}", ToasterSeconds);
        preWait = left;
    }

    [Callable]
    public void OnClick() => WQTooltip.AddTooltip(taskWaitTip.Owner, tipPrefab, $"{bindItem.npcConfig.name}\n{GameText.Of("PreferenceGood", Wish)}");

    /// <summary>Brings the cards in one after another, once the HUD is back on the screen.</summary>
    private IEnumerator DropIn()
    {
        body.LocalPosition = new Vector3(moveoffset, 0f, 0f);
        while (MarketHUDTweenManager.Instance == null || MarketHUDTweenManager.Instance.beenTweenOut)
            yield return null;
        yield return Wait.Seconds(TaskIndex);
        Tween.Position(body, Vector3.Zero, DropSeconds).With(Ease.OutBounce);
    }

    private void Leave()
    {
        isLeaving = true;
        Tween.Scale(body, new Vector3(scaleOffset, scaleOffset, 1f), scaleDuration).With(easeType).Then(() =>
            Tween.Position(body, new Vector3(moveoffset, 0f, 0f), moveDuration).With(easeType).Then(() => parent.Remove(this)));
    }
}
