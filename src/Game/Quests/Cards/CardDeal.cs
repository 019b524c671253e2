namespace Shopvane;

/// <summary>A game with cards that lie open for a while, turn over in a wave, are shuffled, and then wait for the player.</summary>
public abstract class CardDeal<TCard> : Component, IHardwareBackButtonHandler where TCard : FlipCard
{
    private const float WaveSeconds = 0.12f, SecondsToShuffle = 1.3f, RoundSeconds = 0.35f;
    private const int Rounds = 3;

    public TCard[] CardObject = [];

    public MagicCardDialogState State { get; protected set; }

    protected abstract float SecondsOpen { get; }

    /// <summary>Whether the player can follow a card through the shuffle. If not, all cards meet in the middle on the way.</summary>
    protected abstract bool CanBeFollowed { get; }

    public override void Start() => Invoke(nameof(HideMagicCardView), SecondsOpen);

    /// <summary>Turns the cards over: by itself after a while, or as soon as the player has seen enough.</summary>
    [Callable]
    public void HideMagicCardView()
    {
        if (State != MagicCardDialogState.ShowState)
            return;
        State = MagicCardDialogState.StartState;
        for (var i = 0; i < CardObject.Length; i++)
            CardObject[i].Turn(open: false, i * WaveSeconds);
        WQEngineNotifications.RaiseSound("sndCardTurn");
        Invoke(nameof(Shuffle), SecondsToShuffle);
        Invoke(nameof(SetPlayState), SecondsToShuffle + Rounds * RoundSeconds);
    }

    /// <summary>Shuffles the cards in full view.</summary>
    [Callable]
    public void Shuffle()
    {
        var ways = Array.ConvertAll(CardObject, static card => new Sequence(card.Owner, realTime: true));
        var places = Array.ConvertAll(CardObject, static card => card.Owner.LocalPosition);
        var middle = places.Aggregate(Vector3.Add) / places.Length;
        for (var round = 0; round < Rounds; round++)
        {
            places = [.. places.OrderBy(static _ => Rng.Value)];
            var isMeeting = round == Rounds / 2 && !CanBeFollowed;
            for (var i = 0; i < CardObject.Length; i++)
                ways[i].Append(Tween.Position(CardObject[i].Owner, isMeeting ? middle : places[i], RoundSeconds).With(Ease.InOutQuad));
        }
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
