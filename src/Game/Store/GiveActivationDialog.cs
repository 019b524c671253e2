namespace Shopvane;

/// <summary>Takes a gift code from the player. The publisher hands out the gifts.</summary>
public sealed class GiveActivationDialog : Component
{
    private const string FromLetter = "GiftCodeFromLetter";

    public TextField ActivationInput;
    public SceneObject spinnerObj;
    public Button sendButton;

    /// <summary>Keeps the code of a letter, so that it still stands here when the letter is gone.</summary>
    public static void Keep(string code) => Prefs.SetString(FromLetter, code);

    public override void Awake() => ActivationInput.Text = Prefs.GetString(FromLetter);

    public override void Start()
    {
        ActivationInput.OnSubmitted = _ =>
        {
            if (sendButton.IsUsable)
                OnConfirm();
        };
        ActivationInput.Enter();
        ActivationInput.ChooseAll();
    }

    [Callable]
    public void OnConfirm()
    {
        var code = ActivationInput.Text.Trim();
        if (code.Length == 0)
        {
            Tell("CDkeyNotEmpty");
            return;
        }
        Wait(true);
        GameCenter.ExchangeCDKey(code, isGood => Answer(code, isGood));
    }

    private void Answer(string code, bool isGood)
    {
        if (isGood && code.Equals(Prefs.GetString(FromLetter), StringComparison.OrdinalIgnoreCase))
            Prefs.DeleteKey(FromLetter);
        // The player may have closed the dialog meanwhile, and be busy in another one.
        if (this != null)
        {
            Wait(false);
            ActivationInput.Enter();
            // Dialogs would hide the counters to which the gifts fly.
            if (isGood)
                WQUIManager.Instance?.CloseAllDialogs(immediately: false);
        }
        Tell(isGood ? "CDkeyExchangeSuccess" : "CDkeyExchangeFailed");
    }

    private void Wait(bool waits) => (spinnerObj.Active, sendButton.IsUsable) = (waits, !waits);

    private static void Tell(string key) => ToasterHelper.ShowInfoToaster(GameText.Of(key), 2f);
}
