namespace Shopvane;

/// <summary>Cards that lie open for a while, turn over in a wave, are shuffled, and then wait for the player.</summary>
public abstract class CardDeal<TCard> : Component, IHardwareBackButtonHandler where TCard : FlipCard
{
    private const float WaveSeconds = 0.12f, SecondsToTurn = 2f, SecondsToShuffle = 1.3f, GatherSeconds = 0.28f;

    public TCard[] CardObject = [];

    public MagicCardDialogState State { get; protected set; }

    protected abstract float SecondsOpen { get; }

    public override void Start() => Invoke(nameof(HideMagicCardView), SecondsOpen);

    /// <summary>By itself after a while, or when the player has seen enough.</summary>
    [Callable]
    public void HideMagicCardView()
    {
        if (State != MagicCardDialogState.ShowState)
            return;
        State = MagicCardDialogState.StartState;
        for (var i = 0; i < CardObject.Length; i++)
            CardObject[i].Turn(false, i * WaveSeconds);
        WQEngineNotifications.RaiseSound("sndCardTurn");
        Invoke(nameof(Shuffle), SecondsToShuffle);
        Invoke(nameof(SetPlayState), SecondsToTurn);
    }

    /// <summary>All go onto one pile and back: nobody need remember where something lay.</summary>
    [Callable]
    public void Shuffle()
    {
        var pile = CardObject[CardObject.Length / 2].Owner.LocalPosition;
        foreach (var card in CardObject)
            new Sequence(card.Owner, realTime: true)
                .Append(Tween.Position(card.Owner, pile, GatherSeconds).With(Ease.InQuad))
                .Append(Tween.Position(card.Owner, card.Owner.LocalPosition, GatherSeconds).With(Ease.OutQuad));
        WQEngineNotifications.RaiseSound("sndCardTurn");
    }

    [Callable]
    public void SetPlayState() => State = MagicCardDialogState.PlayState;

    [Callable]
    public abstract void OnCloseButtonClick();

    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        flags.CloseDialogInEngine = false;
        OnCloseButtonClick();
    }
}
