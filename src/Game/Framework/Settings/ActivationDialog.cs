/*
 * Backs three menu buttons: About and Help open the same dialog template and differ only in the
 * type given to Setup, while leaving is handed to the payment SDK.
 */
namespace Shopvane;

/// <summary>The buttons of a game menu: about, help, leave.</summary>
public class ActivationDialog : Component
{
    public WQDialog? aboutDialog;

    [Callable]
    public void AboutButton() => Open(GameAboutDialog.About);

    [Callable]
    public void HelpButton() => Open(GameAboutDialog.Help);

    [Callable]
    public void exitGame() => PaymentSDK.Instance.exitGame();

    private void Open(int type) => WQUIManager.Instance?.OpenDialog(aboutDialog)?.Get<GameAboutDialog>()?.Setup(type);
}
