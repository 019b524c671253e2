namespace Shopvane;

/// <summary>Cards that lie open for a while, turn over in a wave, and then wait for the player.</summary>
public abstract class CardDeal<TCard> : Component, IHardwareBackButtonHandler where TCard : FlipCard
{
    private const float WaveSeconds = 0.12f, SecondsToTurn = 2f;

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
        Invoke(nameof(SetPlayState), SecondsToTurn);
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
