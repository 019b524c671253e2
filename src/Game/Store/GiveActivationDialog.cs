namespace Shopvane;

/// <summary>Takes a gift code. The gifts themselves come from the publisher.</summary>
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
        // The player may have left meanwhile.
        if (this != null)
            Wait(false);
        if (isGood)
            // The gifts fly to counters that dialogs hide.
            WQUIManager.Instance?.CloseAllDialogs(false);
        Tell(isGood ? "CDkeyExchangeSuccess" : "CDkeyExchangeFailed");
    }

    private void Wait(bool waits) => (spinnerObj.Active, sendButton.IsUsable) = (waits, !waits);

    private static void Tell(string key) => ToasterHelper.ShowInfoToaster(GameText.Of(key), 2f);
}
