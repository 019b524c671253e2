namespace Shopvane;

/// <summary>A kind of daily work in the list: how often it was done, and the way to where it is done.</summary>
public class EverydayWorkUIItem : Component
{
    public Label descText, countText, pointText;
    public Sprite icon;
    public Slider count;
    public SceneObject joinBtn, fishedTip;

    private EverydayWorkItem item;

    public override void Awake() => EverydayWorkManager.OnWorkItemDoneEvent += Show;

    public override void OnDestroy() => EverydayWorkManager.OnWorkItemDoneEvent -= Show;

    public void Init(EverydayWorkItem work)
    {
        item = work;
        Show();
    }

    [Callable]
    public void OnDetailClick() => WQUIManager.Instance?.OpenCustomDialog<EverydayWorkDetailDiaog>()?.Init(item);

    [Callable]
    public void OnJoinClick()
    {
        if (EverydayWorkManager.Instance!.getTaskDoneTimes(item.id) < item.times)
            EverydayWorkGuide.Lead((EverydayWorkType)item.id);
    }

    private void Show()
    {
        // The template of all rows hears it too.
        if (item is null)
            return;
        var done = EverydayWorkManager.Instance!.getTaskDoneTimes(item.id);
        descText.Text = GameText.Of(item.description);
        countText.Text = $"{done}/{item.times}";
        pointText.Text = $"{done * item.point}/{item.times * item.point}";
        count.Value = (float)done / item.times;
        icon.SetSpriteToFit(item.Icon);
        fishedTip.Active = done >= item.times;
        joinBtn.Active = !fishedTip.Active;
    }
}
