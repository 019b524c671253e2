namespace Shopvane;

/// <summary>Takes a gift code from the player. The publisher hands out the gifts.</summary>
public sealed class GiveActivationDialog : Component
{
    /// <summary>The preference that holds the codes from letters and cards which weren't used yet, the latest first.</summary>
    private const string Kept = "GiftCodeFromLetter";

    public TextField ActivationInput;
    public SceneObject spinnerObj;
    public Button sendButton;

    /// <summary>Keeps the gift code at the end of a letter or card, if there is one, so that it still stands here when they are gone.</summary>
    public static void KeepFrom(string text)
    {
        var last = text[(text.LastIndexOfAny([' ', '：']) + 1)..];
        if (last.Contains('-') && last.All(static c => c == '-' || char.IsAsciiLetterUpper(c)))
            Prefs.SetString(Kept, $"{last} {Prefs.GetString(Kept)}".TrimEnd());
    }

    public override void Awake() => ActivationInput.Text = Prefs.GetString(Kept).Split(' ')[0];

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
        if (isGood)
            Prefs.SetString(Kept, string.Join(' ', Prefs.GetString(Kept).Split(' ').Except([code], StringComparer.OrdinalIgnoreCase)));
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
