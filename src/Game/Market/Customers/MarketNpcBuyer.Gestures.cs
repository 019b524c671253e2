namespace Shopvane;

/// <summary>How a customer's figure moves, and what it carries.</summary>
public partial class MarketNpcBuyer
{
    private const string Resting = "idle_char2", Cheering = "cheer";

    /// <summary>How long it takes until the hand reaches the shelf.</summary>
    private const float ReachSeconds = 0.54f;
    private const float CheerSeconds = 1.8f;

    internal void PlayAnim(string clip)
    {
        if (Anim == null || Anim.Leading?.Name == clip && Anim.Leading.IsPlaying)
            return;
        Anim.CrossFade(clip);
        if (Anim.Leading is { } state)
            state.Speed = animSpeed;
    }

    internal void Rest() => PlayAnim(Resting);

    /// <summary>Reaches into the shelf, then stands there with the goods in hand.</summary>
    internal void PlayTake()
    {
        PlayThenRest("take");
        var goods = "fluent/" + targetBuy?.IconShelfForCurrentLanguage();
        StartRoutine(DelayShowTip(() => Carry(goods), ReachSeconds));
    }

    internal void PlayPay()
    {
        Carry("item-wallet");
        PlayThenRest("pay");
    }

    /// <summary>Puts a shopping bag into the hand of a customer who has paid.</summary>
    internal void CarryBag() => Carry("item-bag");

    /// <summary>Lets the customer cheer for a moment, if they are standing still.</summary>
    internal void Cheer()
    {
        if (Anim.Alive()?.Leading?.Name != Resting)
            return;
        PlayAnim(Cheering);
        StartRoutine(DelayShowTip(CalmDown, CheerSeconds));
    }

    private void CalmDown()
    {
        if (Anim.Alive()?.Leading?.Name == Cheering)
            Rest();
    }

    private void PlayThenRest(string clip)
    {
        PlayAnim(clip);
        Anim.Alive()?.CrossFadeQueued(Resting);
    }

    private void Carry(string item)
    {
        if (AnimAvatar.Alive()?.Get<Figure>() is { } figure)
            figure.Look["near-item"] = item;
    }
}
