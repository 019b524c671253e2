namespace Shopvane;

/// <summary>A line of the book's first page.</summary>
public class DeedRow : Component
{
    public Sprite icon;
    public Label title;
    public Slider bar;
    public Label count;

    /// <summary>Its first child is the template of all.</summary>
    public Grid rewards;

    /// <summary>Words on what brings a piece of the golden vane.</summary>
    public SceneObject vane;

    /// <summary>Around what can be collected.</summary>
    public SceneObject rim;

    public SceneObject collect, lead;

    /// <summary>In place of the way there: when it can be done.</summary>
    public Label delay;

    [Runtime] public DeedLine Line { get; private set; } = null!;

    /// <param name="isTaken">It was collected, and nothing is left of it.</param>
    public void Setup(DeedLine line, bool isTaken)
    {
        Line = line;
        var deed = line.Main;
        icon.SetSpriteToFit(Currency.IconOf(deed.Picture));
        title.Text = deed.Text;
        // A pleasure has no goal.
        bar.Owner.Active = deed.Goal > 0;
        bar.Value = deed.Progress;
        count.Text = $"{LocaleFormatter.formatNumber(Math.Min(deed.Count, deed.Goal))}/{LocaleFormatter.formatNumber(deed.Goal)}";
        vane.Active = line.Rewards.Any(static reward => QuestButton.IsPieceOfVane(reward.Item));
        rewards.Fill<maintaskRewardItem, MainTaskReward>(MainTaskReward.From(line.Rewards.Take(3)), static (cell, reward) => cell.SetUp(reward));
        rim.Active = collect.Active = line.IsReady && !isTaken;
        Delay.Show(lead, delay, !isTaken && !line.IsReady && deed.Lead is not null, deed.Delay);
        if (isTaken)
            delay.Text = VLoc.T("Dialogs", "Event_Collected") ?? "";
    }

    [Callable]
    public void OnCollect()
    {
        Line.Collect(rewards.Owner, isAlone: true);
        GetInParents<BookNow>()!.Show();
    }

    [Callable]
    public void OnLead()
    {
        WQUIManager.Instance!.CloseAllDialogs(false);
        Line.Main.Lead!();
    }
}
