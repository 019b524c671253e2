namespace Shopvane;

/// <summary>A speech bubble above somebody in the market.</summary>
public class MarketNpcBubble : Component
{
    // The bubble's tip hangs near the left end of its paper.
    private const float TipHeight = 16f;
    private const float TipLeft = 26f;
    private static readonly Vector2 Margin = new(32f, 22f + TipHeight);
    private static readonly Vector2 Least = new(76f, 60f);

    private Vector3 fullSize;

    public Sprite bg;
    public Label desc;

    /// <summary>Shows what the speaker thinks of.</summary>
    public Sprite? sprite;

    /// <summary>The tip that points at the speaker.</summary>
    public Sprite? jiantou;

    public override void Awake() => fullSize = Owner.LocalScale;

    /// <summary>Pops up with a text or a picture. While somebody explains something to the player, the shop keeps quiet.</summary>
    public void Say(string text, bool showText, string spriteName = "", bool showIcon = false)
    {
        if (FTUENotifDialog.IsShown)
            return;
        Owner.Active = true;
        ShowTip(text, showText);
        ShowIcon(spriteName, showIcon);
        MarketTools.TweenIn(Owner, fullSize, 0.22f);
    }

    public void ShowTip(string str, bool show)
    {
        desc.Text = str;
        var size = Vector2.Max(Least, desc.PrintedSize + Margin);
        bg.Owner.LocalScale = new Vector3(size, 1f);
        desc.Owner.LocalPosition = new Vector3(size.X / 2f - TipLeft, (size.Y + TipHeight) / 2f, desc.Owner.LocalPosition.Z);
        desc.Owner.Active = show;
        bg.Owner.Active = show;
        if (jiantou != null)
            jiantou.Owner.Active = show;
    }

    public void ShowIcon(string spriteName, bool show)
    {
        if (sprite == null)
            return;
        sprite.SetSprite(spriteName);
        sprite.Owner.Active = show;
        sprite.Owner.LocalScale *= 0.6f;
    }
}
