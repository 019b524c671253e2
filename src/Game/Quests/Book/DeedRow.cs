namespace Shopvane;

/// <summary>A line of the book's first page.</summary>
public class DeedRow : Component
{
    /// <summary>How large the picture is. That of the player's wish may fill the line.</summary>
    private const float PictureSize = 40f, WishSize = 62f;

    public Sprite card, icon;
    public Label title;
    public Slider bar;
    public Label count;

    /// <summary>The list. Its first child is the template of all rewards.</summary>
    public Grid rewards;

    /// <summary>Stands in the place of the rewards.</summary>
    public Label hint;

    /// <summary>Shown when the line brings a piece of the golden vane.</summary>
    public SceneObject vane;

    /// <summary>Shown around a line that can be collected.</summary>
    public SceneObject rim;

    public SceneObject collect, lead;

    /// <summary>Says when the deed can be done, in place of the button that leads there.</summary>
    public Label delay;

    [Runtime] public DeedLine Line { get; private set; } = null!;

    /// <param name="isTaken">Whether the line has been collected, with nothing left to do.</param>
    public void Setup(DeedLine line, bool isTaken)
    {
        Line = line;
        var deed = line.Main;
        card.SpriteName = deed.IsWish ? "inset" : "card";
        icon.SetSpriteToFit(Currency.IconOf(deed.Picture));
        icon.FitInto(deed.IsWish ? WishSize : PictureSize);
        title.Text = deed.Text;
        // What is only a pleasure, such as turning cards, has no goal.
        bar.Owner.Active = deed.Goal > 0;
        bar.Value = deed.Progress;
        count.Text = $"{LocaleFormatter.formatNumber(Math.Min(deed.Count, deed.Goal))}/{LocaleFormatter.formatNumber(deed.Goal)}";
        vane.Active = line.Rewards.Any(static reward => QuestButton.IsPieceOfVane(reward.Item));
        rewards.Fill<maintaskRewardItem, MainTaskReward>(MainTaskReward.From(line.Rewards.Take(3)), static (cell, reward) => cell.SetUp(reward));
        hint.Text = deed.Hint;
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
        WQUIManager.Instance!.CloseAllDialogs(immediately: false);
        Line.Main.Lead!();
    }
}
