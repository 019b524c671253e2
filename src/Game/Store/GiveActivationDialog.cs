namespace Shopvane;

/// <summary>Takes a gift code from the player. The publisher hands out the gifts.</summary>
public sealed class GiveActivationDialog : Component
{
    public TextField ActivationInput;
    public SceneObject spinnerObj;
    public Button sendButton;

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
        GameCenter.ExchangeCDKey(code, Answer);
    }

    private void Answer(bool isGood)
    {
        // The player may have closed the dialog meanwhile.
        if (this != null)
            Wait(false);
        if (isGood)
            // Dialogs would hide the counters to which the gifts fly.
            WQUIManager.Instance?.CloseAllDialogs(false);
        Tell(isGood ? "CDkeyExchangeSuccess" : "CDkeyExchangeFailed");
    }

    private void Wait(bool waits) => (spinnerObj.Active, sendButton.IsUsable) = (waits, !waits);

    private static void Tell(string key) => ToasterHelper.ShowInfoToaster(GameText.Of(key), 2f);
}
