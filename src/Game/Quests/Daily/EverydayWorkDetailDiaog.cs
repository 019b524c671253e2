namespace Shopvane;

/// <summary>More about one kind of daily work.</summary>
public class EverydayWorkDetailDiaog : Component
{
    public Label title, descDetail, times, points;
    public Sprite icon;

    public void Init(EverydayWorkItem item)
    {
        var done = EverydayWorkManager.Instance!.getTaskDoneTimes(item.id);
        title.Text = GameText.Of(item.description);
        descDetail.Text = GameText.Of(item.descDetail);
        times.Text = $"{done}/{item.times}";
        points.Text = $"{done * item.point}/{item.times * item.point}";
        icon.SetSpriteToFit(item.Icon);
    }
}
