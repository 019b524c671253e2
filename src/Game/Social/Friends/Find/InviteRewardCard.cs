/*
 * Draws one step of the invitation rewards as waiting, ready or collected, and passes a touch to
 * the panel, which pays through InviteRewards and sets up its cards again; Setup must therefore
 * run before OnReceive.
 */
namespace Shopvane;

/// <summary>The card of a reward for inviting others, with how many have come so far.</summary>
public class InviteRewardCard : Component
{
    public Label title, amount, progress;
    public Sprite ground, icon;
    public SceneObject bar, particle, collect, done;

    /// <summary>The filled part of the bar: <see cref="barWidth"/> long when all have come.</summary>
    public SceneObject filled;

    public float barWidth;

    private FindFriendPanel panel;
    private int step;

    public void Setup(FindFriendPanel parent, int number, InviteReward reward, int came, bool isReceived)
    {
        (panel, step) = (parent, number);
        // Exactly one of bar, collect and done shows: with 5 needed, 3 come leaves the bar, 5 the
        // button.
        var isReady = !isReceived && came >= reward.invite;
        title.Text = GameText.Of("invite_total", reward.invite);
        icon.SetSprite(reward.spriteName, keepOldScale: true);
        amount.Text = "×" + LocaleFormatter.formatNumber(reward.GrownAmount);
        ground.SpriteName = isReady ? "card-selected" : "card";
        particle.Active = isReady;
        collect.Active = isReady;
        done.Active = isReceived;
        bar.Active = !isReady && !isReceived;
        progress.Text = $"{came}/{reward.invite}";
        filled.Active = came > 0;
        // The cast keeps the fraction: 3 of 5 with a barWidth of 100 gives 60.
        filled.LocalScale = filled.LocalScale with { X = Math.Max(1f, barWidth * Math.Min(1f, (float)came / reward.invite)) };
        // Shifting by half the missing length holds the left end still: 60 of 100 gives -20, and
        // -20 - 30 is -50, as when full.
        filled.LocalPosition = filled.LocalPosition with { X = (filled.LocalScale.X - barWidth) / 2f };
    }

    [Callable]
    public void OnReceive() => panel.receiveReward(step, icon.Owner.Position);
}
