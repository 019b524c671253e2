namespace Shopvane;

/// <summary>What customers say.</summary>
public partial class MarketNpcBuyer
{
    private float bubbleShowTick;

    public MarketNpcBubble? Bubble;

    /// <summary>Says one of the lines for this moment, with the given odds.</summary>
    /// <param name="odds">In percent.</param>
    /// <param name="xxxContent">Replaces "XXX" in the line. When it is empty, the name of the wanted goods does.</param>
    public virtual void ShowBubble(
        NpcBubbleType npcType, NpcBubbleKey key, bool showText, string spriteName, bool showIcon, int odds, float bubbleExitsTime, string xxxContent)
    {
        if (isOnClickBubble || Bubble == null || Rng.Range(0, 100) >= odds)
            return;
        var text = BubbleTexts.Choose(npcType, key);
        if (text.Length == 0)
            return;
        bubbleShowTick = bubbleExitsTime;
        if (xxxContent.Length > 0)
            text = text.Replace("XXX", xxxContent);
        else if (targetBuy is { } good)
            text = WithGoods(text, good);
        Bubble.Say(text, showText, spriteName, showIcon);
    }

    internal void Say(NpcBubbleKey key, string icon = "", int odds = 40, float seconds = MarketConst.NPCBubbleExistTime, string name = "") =>
        ShowBubble(NpcBubbleType.Buyer, key, showText: true, icon, showIcon: false, odds, seconds, name);

    protected void Speak(string text, float seconds)
    {
        if (Bubble == null)
            return;
        bubbleShowTick = seconds;
        Bubble.Say(text, showText: true);
    }

    private static string WithGoods(string text, MarketGoodConf good)
    {
        var place = text.IndexOf("XXX", StringComparison.Ordinal);
        var begins = place == 0 || place > 0 && ".!?".Contains(text[..place].TrimEnd()[^1]);
        return text.Replace("XXX", begins ? good.NameForCureentLanguage() : good.NameWithinSentence());
    }

    private void StepBubble()
    {
        if (Bubble == null || !Bubble.Owner.Active)
            return;
        bubbleShowTick -= Clock.Delta;
        if (bubbleShowTick <= 0f)
            Bubble.Owner.Active = false;
    }

    private void HideBubbles()
    {
        TryHideClickBubble();
        if (Bubble != null)
            Bubble.Owner.Active = false;
    }
}
